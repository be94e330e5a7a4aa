#pragma once

#include "core/config/records/SkillChipInfo.h"
#include "engine/ui/sprites/Sprite.h"

#include <vector>

// A chip as the panel offers it.
struct SkillChipConfigData {
    SkillChipType skillChipType = SkillChipType::None;
    Sprite icon;
    // The panel works these out from the save.
    bool isLocked = true;
    bool isUsing = false;
};

// The offered chips in the order shown. Each list begins with None, which empties a slot.
struct SkillChipConfig {
    std::vector<SkillChipConfigData> activeSkillChips, passiveSkillChips;

    static SkillChipConfig OfAllChips();

    const SkillChipConfigData* GetSkillChipData(SkillType skillType, SkillChipType chip) const;   // or none
};
