#pragma once

#include "core/config/records/SkillChipInfo.h"
#include "skills/SkillBase.h"

// Base of the skills that come with a chip. SkillChips says with which.
class ChipSkillBase : public SkillBase {
public:
    SkillChipType skillChipType = SkillChipType::None;

    const SkillChipInfo& ChipInfo() const;   // an empty one when the table lacks the chip
    std::string GetName() const override;
    std::string GetDescription() const override;

    void OnCreate() override;
};
