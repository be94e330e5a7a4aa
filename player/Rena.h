#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"

#include <vector>

// A drone that flies behind the player.
class Rena : public Component {
public:
    static inline std::vector<Ref<Rena>> renaList;   // the player's, the nearest first
    static inline const ResetAtStop reset{renaList};

    bool forceSetCriticalAttack = false;   // that of the first one counts for all
    static bool IsForcedCritical() { return !renaList.empty() && renaList.front()->forceSetCriticalAttack; }

    void OnEnable() override { renaList.push_back(this); }
    void OnDisable() override { std::erase(renaList, Ref<Rena>(this)); }
};
