// What is seen when a prop is taken.
#pragma once

#include "props/actions/IPropAction.h"

// The prop's description, over whoever takes it.
class PropAction_FloatingText : public Component, public IPropAction {
public:
    static void Show(const std::string& content, Ref<SceneObject> over, bool inPlayerColumn);

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

class PropAction_CreateEffect : public Component, public IPropAction {
public:
    std::string EffectName = "PropDeath";

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};
