#pragma once

#include "engine/data/OrderedMap.h"

#include <string>

// Somebody whom the player can follow in the social app.
struct FollowingUserConfig {
    int userId = 0;
    int followPlotId = 0;   // the story's index from which the player does; 0: not by itself
    std::string nameKey, avatar;
};

class FollowingListPanel {
public:
    static const OrderedMap<int, FollowingUserConfig>& FollowingUserConfigDict();   // by id
};
