#include "core/config/records/BossChallengeDataBase.h"

#if __has_include("core/save/GameSaveData.h")
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#endif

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

#if __has_include("core/save/GameSaveData.h")
void BossChallengeDataBase::LoadFromSaveData() {
    isLoaded = true;
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    const BossCompleteSaveData* best = save ? save->GamePlotData.FindBossCompleteData(challengeId) : nullptr;
    if (!best) return;
    CompleteScore = best->CompleteScore;
    CompleteTimeMs = best->CompleteTimeMs;
    OnLoadFromSaveData(*best);
}

void BossRushChallengeData::OnLoadFromSaveData(const BossCompleteSaveData& saveData) {
    bossKilledCount = saveData.bossKilledCount;
}
#else
void BossChallengeDataBase::LoadFromSaveData() { isLoaded = true; }
void BossRushChallengeData::OnLoadFromSaveData(const BossCompleteSaveData&) {}
#endif
