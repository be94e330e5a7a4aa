/*
 * Finds the chip of a skill once, by the skill's class, and later reads name and description from
 * that chip's record in the current language.
 */
#include "skills/chips/ChipSkillBase.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/SkillChipInfo.h"
#include "skills/chips/SkillChips.h"

REGISTER_COMPONENT(ChipSkillBase) {}

void ChipSkillBase::OnCreate() { skillChipType = SkillChips::ChipOf(GetType()); }

const SkillChipInfo& ChipSkillBase::ChipInfo() const {
    // Static, because the caller gets a reference that must outlive this call.
    static const SkillChipInfo none;
    const SkillChipInfo* info = GameConfig::SkillChipInfoDic().Find(skillChipType);
    return info ? *info : none;
}

std::string ChipSkillBase::GetName() const {
    return L10NManager::GetCurrentL10NContentByKey(ChipInfo().skillName);
}

std::string ChipSkillBase::GetDescription() const {
    return L10NManager::GetCurrentL10NContentByKey(ChipInfo().skillDesc);
}
