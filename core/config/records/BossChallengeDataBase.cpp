#include "core/config/records/BossChallengeDataBase.h"

BossChallengeDataBase::SpecialMode BossChallengeDataBase::GetSpecialMode(const std::string& specialFlag) {
    if (specialFlag == SPECIAL_FLAG_LIVE) return SpecialMode::Live;
    if (specialFlag == SPECIAL_FLAG_LIVEHARD) return SpecialMode::LiveHard;
    if (specialFlag == SPECIAL_ROGUELIKE) return SpecialMode::RogueLike;
    return SpecialMode::Normal;
}

void BossChallengeDataBase::ClearSaveData() {
    CompleteScore = NoResult;
    CompleteTimeMs = 0;
}

void BossChallengeDataBase::LoadFromSaveData() { isLoaded = true; }
void BossRushChallengeData::OnLoadFromSaveData(const BossCompleteSaveData&) {}
