#pragma once

#include "engine/Math.h"

#include <string>
#include <vector>

// An arm or a leg, moved by saying where its end is. As built it hangs straight down; both halves count as
// equally long.
struct Limb {
    std::vector<std::string> nodes;   // upper half, lower half and maybe what it ends in
    std::vector<std::string> on;      // the nodes that carry it, outermost first
    Vec3 bend{0, 0, 1};               // where knee or elbow points

    // How the two halves are turned when the end is at `point`, seen from the root in limb lengths.
    void Reach(const Vec3& point, Quat& upper, Quat& lower) const;
};
