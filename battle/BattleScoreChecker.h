#pragma once

#include <string>
#include <vector>

struct BattleScoreOption {
    std::string OptionName;
    bool IsSuccess = false;
    int ScoreCount = 1;
};

// Judges how a battle was fought.
class BattleScoreChecker {
public:
    static constexpr int LOSE_SCORE = -2;
    static constexpr int DIRIVA_SCORE = -1;   // fought in the easy mode
    static constexpr int S_SCORE = 7;         // the best grade begins here

    int Score = 0;   // one of these, or up to 13

    BattleScoreChecker();
    void CheckResult();   // also for the results that the player will see
    const std::vector<BattleScoreOption>& Options() const { return options; }

    // "S" to "F"; empty for the easy mode and for battles without a result.
    static std::string GetResultStringByScore(int score);

private:
    int Judge();

    std::vector<BattleScoreOption> options;
};
