#pragma once

#include "engine/Component.h"
#include "units/UnitEvents.h"

class PickableProp;
class UnitBase;

// Pulls gold that comes near to itself, until the death of its unit is over.
class AutoDrawGold : public Component, public IUnitEventOnDeadOver {
public:
    Ref<UnitBase> ListenerTarget;

    void SetDrawToUnit(Ref<PickableProp> prop);
    UnitEventReturnInfo OnUnitDeadOver() override;

    void OnStart() override;
    void OnDestroy() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
};
