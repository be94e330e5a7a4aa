#include "core/save/BossCompleteSaveData.h"

#include "core/config/records/BossChallengeDataBase.h"
#include "engine/Log.h"
#include "engine/Type.h"

REGISTER_RECORD(BossCompleteSaveData) {
    Field("ChallengeId", &BossCompleteSaveData::ChallengeId);
    Field("CompleteScore", &BossCompleteSaveData::CompleteScore);
    Field("CompleteTimeMs", &BossCompleteSaveData::CompleteTimeMs);
    Field("bossKilledCount", &BossCompleteSaveData::bossKilledCount);
}

BossCompleteSaveData::BossCompleteSaveData(const BossChallengeDataBase* battle) {
    if (!battle) {
        Log::Warning("Data Is Null");
        return;
    }
    ChallengeId = battle->challengeId;
    CompleteScore = battle->CompleteScore;
    CompleteTimeMs = battle->CompleteTimeMs;
    auto* rush = dynamic_cast<const BossRushChallengeData*>(battle);
    if (rush) bossKilledCount = rush->bossKilledCount;
}
