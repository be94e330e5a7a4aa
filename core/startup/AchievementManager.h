#pragma once

#include <string>

// Where achievements would be reported. The game expects no answer, and no platform listens yet.
class AchievementManager {
public:
    enum class AchievementType { Int = 0, Instant = 1 };   // counted, or unlocked at once

    static constexpr const char* DISMANTLE = "Dismantle";
    static constexpr const char* RUBBISH_CLASSIFY = "Rubbish_Classify";
    static constexpr const char* S_SCORE = "ScoreS";
    static constexpr const char* FAST_WIN = "FastWin";
    static constexpr const char* HIGHTEST = "Hightest";
    static constexpr const char* RUBBISH_BIN = "RubbishBin";
    static constexpr const char* TOP_RANKING = "TopRanking";
    static constexpr const char* SHHH = "Shhh";
    static constexpr const char* SWORD_COLLECTOR = "SwordCollector";
    static constexpr const char* SKIN_COLLECTOR = "SkinCollector";
    static constexpr const char* FIRST_MICROBLOG = "FirstMicroblog";
    static constexpr const char* DIE_UNEXPECTED = "DieUnexpected";
    static constexpr const char* ULTIMATE_DODGE = "UltimateDodge";
    static constexpr const char* TRAINING_ROBOT = "TrainingRobot";
    static constexpr const char* CLEAN_ROBOT = "CleanRobot";
    static constexpr const char* TRUST = "Trust";
    static constexpr const char* MEOW = "Meow";
    static constexpr const char* WINNIE = "Winnie";
    static constexpr const char* BARBELL = "Barbell";
    static constexpr const char* DUMBBELL = "Dumbbell";

    static constexpr int SHHH_DURATION = 10;   // seconds
    static constexpr int HIGHTEST_POSITION_Y = 16;

    static void CheckAndUnlockAchievement(const std::string& /*achievementName*/, AchievementType /*type*/) {}
    static void IncreaseIntStatus(const std::string& /*achievementName*/, int /*value*/) {}
};
