/*
 * Fills a battle's record from the current save and turns a text flag into a mode.
 * LoadFromSaveData copies the common values, then hands the saved result to OnLoadFromSaveData,
 * where a boss rush takes its kill count.
 */
#include "core/config/records/BossChallengeDataBase.h"

#include "core/save/CurrentPlot.h"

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

void BossChallengeDataBase::LoadFromSaveData() {
    // Set even if no result is found: IsLoaded tells that the save was asked, not that there is a
    // score.
    isLoaded = true;
    const BossCompleteSaveData* best =
        HasCurrentPlot() ? CurrentPlot().FindBossCompleteData(challengeId) : nullptr;
    // The values then stay as they are; ClearSaveData is what resets them.
    if (!best) return;
    CompleteScore = best->CompleteScore;
    CompleteTimeMs = best->CompleteTimeMs;
    OnLoadFromSaveData(*best);
}

void BossRushChallengeData::ClearSaveData() {
    BossChallengeDataBase::ClearSaveData();
    bossKilledCount = 0;
}

void BossRushChallengeData::OnLoadFromSaveData(const BossCompleteSaveData& saveData) {
    bossKilledCount = saveData.bossKilledCount;
}
