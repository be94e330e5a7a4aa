#pragma once

#include "skills/units/SkillUnitBase.h"

// Beside a skill unit of the player's: when that starts its work, a prop is thrown where the player aims.
class SkillUnitDropOutProp : public Component, public ISkillUnitBaseListener {
public:
    Ref<SceneObject> PropPrefab;
    bool UseThrowActionPower = true;   // unread: it just falls

    void OnSkillUnitEvent(SkillUnitEventType eventType) override;
};
