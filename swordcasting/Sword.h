#pragma once

#include "engine/ResetAtStop.h"

#include <string>

// The player's sword.
class Sword {
public:
    // What a new or changed sword is made of, until the sword is built the next time.
    static inline std::string tempSwordDataJson;
    static inline std::string tempFreestyleSwordDataJson;

    // Whether it is a plain sword for now instead of the player's own, and how good a one.
    static inline bool s_ShouldForceLoadDefaultSword = false;
    static inline int s_ForceSetSwordLevel = 0;
    static inline const ResetAtStop reset{tempSwordDataJson, tempFreestyleSwordDataJson,
                                          s_ShouldForceLoadDefaultSword, s_ForceSetSwordLevel};

    static void CreateNew();   // for a new save
    static void Save();        // the one that the player carries
    static std::string GetCurrentUsingSwordDataJson() { return tempSwordDataJson; }
};
