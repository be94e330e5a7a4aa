#pragma once

#include "units/UnitEnums.h"

// Which factors of buffs are blocked, each as a flag of its own: however often one was blocked, one release frees it.
struct UnitBuffBlockState {
    BuffFactor BlockFactors{};

    void AddBlockFactor(BuffFactor factor) { BlockFactors = BlockFactors | factor; }
    void RemoveBlockFactor(BuffFactor factor) { BlockFactors = BlockFactors & ~factor; }
    bool IsContains(BuffFactor factor) const { return Overlap(BlockFactors, factor); }
};
