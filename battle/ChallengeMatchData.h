#pragma once

#include "engine/data/OrderedMap.h"

// How far the player has come in one series of challenge matches.
struct ChallengeMatchData {
    int type = 0;
    OrderedMap<int, bool> completedDic;   // by number of the match, from 1 on
    bool hasGetReward = false;

    ChallengeMatchData() = default;
    ChallengeMatchData(int type, int subMatchCount);
    int CompletedCount() const;
};
