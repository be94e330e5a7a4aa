#pragma once

class BossChallengeDataBase;

// The best result in one battle of the battle table.
struct BossCompleteSaveData {
    int ChallengeId = -1;
    int CompleteScore = -2;    // -2 lost, -1 won in easy mode, otherwise up to 13
    int CompleteTimeMs = 0;    // up to 3 there is no time yet
    int bossKilledCount = 0;   // boss rush: the most in one run

    BossCompleteSaveData() = default;
    // What the table's entry knows; none is a warning in the log.
    explicit BossCompleteSaveData(const BossChallengeDataBase* battle);

    bool HasTime() const { return CompleteTimeMs > 3; }
    bool operator==(const BossCompleteSaveData&) const = default;
};
