#include "skills/chips/panel/SkillChipConfig.h"

#include "engine/Type.h"

#include <algorithm>

REGISTER_RECORD(SkillChipConfigData) {
    Field("chip", &SkillChipConfigData::skillChipType);
    Field("icon", &SkillChipConfigData::icon);
}

REGISTER_RECORD(SkillChipConfig) {
    Field("activeSkillChips", &SkillChipConfig::activeSkillChips);
    Field("passiveSkillChips", &SkillChipConfig::passiveSkillChips);
}

const SkillChipConfigData* SkillChipConfig::GetSkillChipData(SkillType skillType, SkillChipType chip) const {
    if (chip == SkillChipType::None) return nullptr;
    const auto& chips = skillType == SkillType::Passive ? passiveSkillChips : activeSkillChips;
    auto found = std::ranges::find(chips, chip, &SkillChipConfigData::skillChipType);
    return found == chips.end() ? nullptr : &*found;
}
