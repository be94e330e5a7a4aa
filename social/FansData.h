#pragma once

#include <string>

// How many follow the player.
struct FansData {
    int totalCount = 0;
    int newCount = 0;   // of the last change, not seen by the player yet

    int GetFameLevel() const { return GetFameLevelByFansCount(totalCount); }
    static int GetFameLevelByFansCount(int fansCount);   // 0 to 6; -1 below no fans at all
    static int GetNeedFansCount(int fameLevel);
    static std::string GetCountDisplayString(int count);   // in ten thousands: "12.3万"
};
