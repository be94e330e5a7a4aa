#pragma once

#include <string>

// A row of a leaderboard in the cloud.
struct SimpleUserLeaderboardInfo {
    std::string _id;   // the player's in the cloud
    std::string userName;
    int time = 0;   // milliseconds
};

// With what the player wore and held. All of it comes from strangers.
struct UserLeaderboardInfo : SimpleUserLeaderboardInfo {
    std::string skinInfo, swordInfo;   // JSON
};
