#pragma once

#include <string>

class Type;
enum class SkillChipType;

// Which skill each chip gives, and what the player reads of it.
namespace SkillChips {

const Type* ClassOf(SkillChipType chip);   // none for no chip
SkillChipType ChipOf(const Type& skill);   // None for other skills

// Both fall back on the chip's label.
std::string GetName(SkillChipType chip);
std::string GetDescription(SkillChipType chip);   // with its numbers

}   // namespace SkillChips
