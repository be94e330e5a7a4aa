#pragma once

#include "engine/Component.h"

class UnitBase;

// One of the things that a prop does to whoever takes it. Those on the prop's object run in their order.
class IPropAction {
public:
    virtual void DoActionToUnit(Ref<UnitBase> actionUnit) = 0;
    virtual ~IPropAction() = default;
};
