#include "battle/BattleScoreChecker.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "player/PlayerUnit.h"

#include <array>

BattleScoreChecker::BattleScoreChecker() {
    for (const char* name :
         {"4分钟内击杀Boss", "3分钟内击杀Boss", "2分半钟内击杀Boss", "2分钟内击杀Boss", "破坏一个以上部位",
          "破坏两个以上部位", "破坏所有部位", "击杀Boss并且自身没有受到伤害", "受到总伤害少于50%HP上限",
          "受到总伤害少于100%HP上限", "受到总伤害少于200%HP上限", "观众情绪超过150", "观众情绪超过250"}) {
        options.push_back({name});
    }
}

void BattleScoreChecker::CheckResult() {
    BattleTempResourceManager& gains = BattleManager::TempResourceManager();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    // Who has won with a first-aid kit in use is about to rise.
    bool isRising = BattleManager::hasUsedFirstAidKitItem && BattleManager::instance->IsAllBossDead();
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

    // In the order of the options.
    const std::array<bool, 13> successes{isWon && seconds <= 240,
                                         isWon && seconds <= 180,
                                         isWon && seconds <= 150,
                                         isWon && seconds <= 120,
                                         battle.IsAnyBossPartDestroyed(),
                                         battle.IsAnyTwoBossPartsDestroyed(),
                                         battle.IsAllBossPartsDestroyed(),
                                         isWon && player && player->IsPerfectState,
                                         hurtAtMost(0.5f),
                                         hurtAtMost(1),
                                         hurtAtMost(2),
                                         excitement > 150,
                                         excitement > 250};
    int score = 0;
    for (size_t i = 0; i < successes.size(); ++i) {
        options[i].IsSuccess = successes[i];
        if (successes[i]) score += options[i].ScoreCount;
    }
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
