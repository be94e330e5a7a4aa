#pragma once

// Judges how a battle was fought.
class BattleScoreChecker {
public:
    int Score = 0;   // -2 lost, -1 easy mode, otherwise up to 13

    void CheckResult();   // also for the results that the player will see
};
