#pragma once

#include "skills/SkillBase.h"

struct SkillChipInfo;
enum class SkillChipType;

// Base of the skills that come with a chip, which has the name of the class.
class ChipSkillBase : public SkillBase {
public:
    SkillChipType skillChipType{};

    const SkillChipInfo& ChipInfo() const;   // an empty one when the table lacks the chip
    std::string GetName() const override;
    std::string GetDescription() const override;

    void OnCreate() override;
};
