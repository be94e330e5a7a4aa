#pragma once

#include <string>

class BattleScoreOption {
public:
    std::string OptionName;
    bool IsSuccess = false;
    int ScoreCount = 1;
};

// Judges how a battle was fought.
class BattleScoreChecker {
public:
    static constexpr int LOSE_SCORE = -2;
    static constexpr int DIRIVA_SCORE = -1;    // fought in the easy mode
    static constexpr int BOSSRUSH_SCORE = 2;   // once that of each stage; now the cleared share counts
    static constexpr int S_SCORE = 7;          // the best grade begins here

    int Score = 0;   // one of these, or up to 13

    // What the last battle has been judged by.
    BattleScoreOption KilledBossInFourMinutes{"4分钟内击杀Boss"}, KilledBossInThreeMinutes{"3分钟内击杀Boss"},
        KilledBossIn150s{"2分半钟内击杀Boss"}, KilledBossInTwoMinutes{"2分钟内击杀Boss"},
        BreakOneBossPart{"破坏一个以上部位"}, BreakTwoBossParts{"破坏两个以上部位"},
        BreakAllBossParts{"破坏所有部位"}, PlayerPerfectKilledBoss{"击杀Boss并且自身没有受到伤害"},
        PlayerTotalDamageLessThan50{"受到总伤害少于50%HP上限"},
        PlayerTotalDamageLessThan100{"受到总伤害少于100%HP上限"},
        PlayerTotalDamageLessThan200{"受到总伤害少于200%HP上限"},
        AudienceExciteCountMoreThan150{"观众情绪超过150"}, AudienceExciteCountMoreThan250{"观众情绪超过250"};

    void CheckResult();   // also for the results that the player will see

    // "S" to "F"; empty for the easy mode and for battles without a result.
    static std::string GetResultStringByScore(int score);

private:
    int Judge();
};
