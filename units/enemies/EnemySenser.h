#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

class Collider;
class UnitBase;

// Knows which of a unit's enemies are inside the triggers on and below its object.
class EnemySenser : public Component {
public:
    Event<Ref<UnitBase>> OnUnitEnter, OnUnitExit;
    Event<> OnLostAllTarget;
    std::vector<Ref<UnitBase>> InRangeUnitList;

    void SetIn(Ref<UnitBase> master);
    void LostAllTarget() { OnLostAllTarget(); }

private:
    void OnEnter(Ref<Collider> own, Ref<Collider> other);
    void OnExit(Ref<Collider> own, Ref<Collider> other);

    Ref<UnitBase> _masterUnit;
};
