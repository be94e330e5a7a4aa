// What the stands throw to say what they think.
#pragma once

#include "props/actions/IPropAction.h"

// A thumb up: whole levels of popularity.
class PropAction_AddAudienceGood : public Component, public IPropAction {
public:
    int AddLevel = 1;

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// Costs a hit point; one piece in ten turns out to be edible.
class PropAction_RubbishAction : public Component, public IPropAction {
public:
    std::string PickFx;   // an effect on whoever takes it

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// Marks what was dropped for a request.
class AudienceRequestPropSet : public Component, public IPropAction {
public:
    void DoActionToUnit(Ref<UnitBase>) override {}
};
