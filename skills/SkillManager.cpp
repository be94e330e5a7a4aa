#include "skills/SkillManager.h"

REGISTER_COMPONENT(SkillManager) {}

Ref<SkillBase> SkillManager::FindSkill(std::string_view typeShortName) const {
    for (Ref<SkillBase> skill : object->GetAllBelow<SkillBase>(Which::All)) {
        if (skill->GetType().Name() == typeShortName) return skill;
    }
    return nullptr;
}
