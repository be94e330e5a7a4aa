#pragma once

#include "engine/data/OrderedMap.h"

#include <string>

// A post of the social app.
struct MicroblogConfig {
    int microblogId = 0;
    int postPlotId = 0;   // the story's index at which it appears; 0: not by itself
    int userId = 0;
    std::string postTime;   // empty: that of the post before it
    std::string contentKey, attachedPicPath;
};

class MicroblogListPanel {
public:
    static const OrderedMap<int, MicroblogConfig>& MicroblogConfigDict();   // by id
};
