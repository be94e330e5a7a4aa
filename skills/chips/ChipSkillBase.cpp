#include "skills/chips/ChipSkillBase.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"

REGISTER_COMPONENT(ChipSkillBase) {}

void ChipSkillBase::OnCreate() {
    int64_t type = 0;
    if (Type::Of<SkillChipType>().EnumValue(GetType().Name(), type)) {
        skillChipType = static_cast<SkillChipType>(type);
    }
}

const SkillChipInfo& ChipSkillBase::ChipInfo() const {
    static const SkillChipInfo none;
    const SkillChipInfo* info = GameConfig::SkillChipInfoDic().Find(skillChipType);
    return info ? *info : none;
}

std::string ChipSkillBase::GetName() { return L10NManager::GetCurrentL10NContentByKey(ChipInfo().skillName); }

std::string ChipSkillBase::GetDescription() {
    return L10NManager::GetCurrentL10NContentByKey(ChipInfo().skillDesc);
}
