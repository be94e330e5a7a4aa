/*
 * Builds the lists of chips that the panel offers and looks up single entries in them.
 */
#include "skills/chips/panel/SkillChipConfig.h"

#include "core/config/GameConfig.h"

#include <algorithm>

static std::vector<SkillChipConfigData> ChipsOf(SkillType type) {
    // The one default entry is the None at the head.
    std::vector<SkillChipConfigData> chips(1);
    for (SkillChipType chip : GameConfig::skillChipTypeDic(type)) {
        // The number of the chip names its picture, so renumbering the enum means renaming the
        // files.
        chips.push_back({chip, Sprite("chips/" + std::to_string(static_cast<int>(chip)))});
    }
    return chips;
}

SkillChipConfig SkillChipConfig::OfAllChips() {
    return {ChipsOf(SkillType::Active), ChipsOf(SkillType::Passive)};
}

const SkillChipConfigData* SkillChipConfig::GetSkillChipData(SkillType skillType, SkillChipType chip) const {
    if (chip == SkillChipType::None) return nullptr;
    const auto& chips = skillType == SkillType::Passive ? passiveSkillChips : activeSkillChips;
    auto found = std::ranges::find(chips, chip, &SkillChipConfigData::skillChipType);
    // Points into the list and holds only while the list stays unchanged.
    return found == chips.end() ? nullptr : &*found;
}
