#include "battle/BattleScoreChecker.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "player/PlayerUnit.h"

void BattleScoreChecker::CheckResult() {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    const BattleManager& battle = *BattleManager::instance;
    // Who has won with a first-aid kit in use is about to rise. A boss that will rise again isn't beaten yet.
    bool isRising =
        BattleManager::hasUsedFirstAidKitItem && battle.IsAllBossDead() && !battle.isBoss13StageOne;
    if (BattleManager::IsBossRush()) {
        auto stages = static_cast<int>(BattleManager::nextChallengeIDList.size());
        Score = stages > 0 ? gains.bossKilledCount * S_SCORE / stages : 0;
    } else if (BattleManager::CheckCheatMode()) {
        Score = DIRIVA_SCORE;
    } else if (player && player->IsDead() && !isRising) {
        Score = LOSE_SCORE;
    } else {
        Score = Judge();
    }
    gains.lastBattleScore = Score;
}

int BattleScoreChecker::Judge() {
    const BattleManager& battle = *BattleManager::instance;
    bool isWon = battle.IsAllBossDead();
    float seconds = BattleManager::GetFinalRecordTime();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    auto hurtAtMost = [&](float share) {
        return player && player->DamageTakenInTotal <= share * player->HpMax();
    };
    float excitement = AudienceManager::instance ? AudienceManager::instance->exciteCount : 0;

    int score = 0;
    auto judge = [&](BattleScoreOption& option, bool isSuccess) {
        option.IsSuccess = isSuccess;
        if (isSuccess) score += option.ScoreCount;
    };
    judge(KilledBossInFourMinutes, isWon && seconds <= 240);
    judge(KilledBossInThreeMinutes, isWon && seconds <= 180);
    judge(KilledBossIn150s, isWon && seconds <= 150);
    judge(KilledBossInTwoMinutes, isWon && seconds <= 120);
    judge(BreakOneBossPart, battle.IsAnyBossPartDestroyed());
    judge(BreakTwoBossParts, battle.IsAnyTwoBossPartsDestroyed());
    judge(BreakAllBossParts, battle.IsAllBossPartsDestroyed());
    judge(PlayerPerfectKilledBoss, isWon && player && player->IsPerfectState);
    judge(PlayerTotalDamageLessThan50, hurtAtMost(0.5f));
    judge(PlayerTotalDamageLessThan100, hurtAtMost(1));
    judge(PlayerTotalDamageLessThan200, hurtAtMost(2));
    judge(AudienceExciteCountMoreThan150, excitement > 150);
    judge(AudienceExciteCountMoreThan250, excitement > 250);
    return score;
}

std::string BattleScoreChecker::GetResultStringByScore(int score) {
    switch (score) {
        case BossChallengeDataBase::NoResult:
        case DIRIVA_SCORE: return "";
        case LOSE_SCORE: return "F";
        case 0:
        case 1:
        case 2:
        case 3: return "D";
        case 4: return "C";
        case 5: return "B";
        case 6: return "A";
        default: return "S";
    }
}
