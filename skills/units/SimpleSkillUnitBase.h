#pragma once

#include "engine/Component.h"

class UnitBase;

// A thing that a unit uses through a skill.
class SimpleSkillUnitBase : public Component {
public:
    Ref<UnitBase> MasterUnit;
    virtual void SetIn(Ref<UnitBase> master) { MasterUnit = master; }
};
