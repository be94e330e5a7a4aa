#pragma once

#include "core/config/ConfigValues.h"
#include "engine/Component.h"
#include "units/UnitEvents.h"

class PickableProp;
class UnitBase;

// Pulls gold that comes near to itself, until the death of its unit is over.
class AutoDrawGold : public Component, public IUnitEventOnDeadOver {
public:
    Ref<UnitBase> ListenerTarget;
    SkillConditionFloat Reach{1, 1, ""};   // times the size of its trigger

    void SetDrawToUnit(Ref<PickableProp> prop);
    UnitEventReturnInfo OnUnitDeadOver() override;

    void OnStart() override;
    void OnDestroy() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    void FitReachSoon();
};
