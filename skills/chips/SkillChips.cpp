/*
 * Links chips and skill classes by name and puts together the texts that the player reads. ChipOf
 * has no table of its own but tries ClassOf on each chip, so the two directions cannot disagree.
 */
#include "skills/chips/SkillChips.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/SkillChipInfo.h"
#include "core/util/CommonUtil.h"
#include "skills/SkillBase.h"

namespace {

// That of its skill.
std::string ClassNameOf(SkillChipType chip) {
    // This chip is spelled differently from its class, and the search for a class needs the exact
    // name.
    if (chip == SkillChipType::Skill_XuanFengHuiZhuan) return "Skill_XuanFengHuiXuan";
    return Type::Of<SkillChipType>().EnumName(static_cast<int64_t>(chip));
}

std::string TextOrLabel(std::string text, SkillChipType chip) {
    if (!text.empty()) return text;
    const std::string& label = CommonUtil::GetEnumLabel(chip);
    return L10NManager::GetCurrentL10NContentByKey(label, label);
}

}   // namespace

namespace SkillChips {

const Type* ClassOf(SkillChipType chip) {
    return chip == SkillChipType::None ? nullptr : Type::Find(ClassNameOf(chip));
}

SkillChipType ChipOf(const Type& skill) {
    for (auto& [name, number] : Type::Of<SkillChipType>().EnumMembers()) {
        auto chip = static_cast<SkillChipType>(number);
        // ClassOf gives null for None, which therefore matches no skill.
        if (ClassOf(chip) == &skill) return chip;
    }
    return SkillChipType::None;
}

std::string GetName(SkillChipType chip) {
    const SkillChipInfo* info = GameConfig::SkillChipInfoDic().Find(chip);
    return TextOrLabel(info ? L10NManager::GetCurrentL10NContentByKey(info->skillName) : "", chip);
}

// Only the skill knows its numbers; one without a unit does nothing.
std::string GetDescription(SkillChipType chip) {
    const Type* skill = ClassOf(chip);
    if (!skill) return TextOrLabel("", chip);
    Ref<SceneObject> holder = SceneObject::New("Chip");
    holder->Add(*skill);
    // The skill is newly made for this, so the numbers are those of its default quality, N. The
    // text is taken before the holder goes.
    std::string text = holder->Get<SkillBase>()->GetDescription();
    holder->Destroy();
    return TextOrLabel(text, chip);
}

}   // namespace SkillChips
