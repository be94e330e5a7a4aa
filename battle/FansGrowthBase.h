#pragma once

#include <string>
#include <vector>

// How many fans a victory brings in a part of the story, a row of cfg_FansGrowthBase.
struct FansGrowthBase {
    int minPlotID = 0, maxPlotID = 0;   // chapters, both included
    int growthBase = 0;

    std::string ToString() const;
    static std::vector<FansGrowthBase> ReadTable();
};
