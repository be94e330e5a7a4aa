#pragma once

#include <string>

// A row of a leaderboard in the cloud. The names are those of its fields there.
struct SimpleUserLeaderboardInfo {
    std::string _id;   // the player's in the cloud
    std::string userName;
    int time = 0;   // milliseconds
};
