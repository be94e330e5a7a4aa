#pragma once

#include <string>

// The ways in which a fan is won; FansUnlockManager has the rules.
enum class FUC {
    None,
    FansCount,   // target: how many fans
    KillBoss,    // target: the boss
    PickGold,    // target: only shown
    PickRubbish,
    InBattle,
    GameTotalStatistics,
    DirivaModeVictory,
    Victory,
    Activity,        // the doll machine
    Advertisement,   // target: the chapter after which the offer is shown
    SpeakToFans,     // target: the fan on the road who brings this one along
};

enum class InBattleFUCType { LongerDazed, AccomplishMissions, KillBossQuickly, ALittleDamage, LimitedDodges };
enum class GameTotalStatisticsFUCType { KillBossTotalNumber, GameTotalTime, LimitedDodgesTotalNumber };

//     "unlock": { "by": "KillBoss", "target": 3 }
struct FansUnlockCondition {
    FUC kind = FUC::None;
    int target = -1;
    InBattleFUCType feat = InBattleFUCType::LongerDazed;
    GameTotalStatisticsFUCType statistic = GameTotalStatisticsFUCType::KillBossTotalNumber;

    std::string GetDescription() const;   // what a locked fan tells the player to do
};
