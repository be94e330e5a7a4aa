// Oddities that work the moment they are touched.
#pragma once

#include "props/actions/IPropAction.h"

// It comes for the player's head.
class PropAction_Wrench : public Component, public IPropAction {
public:
    float timeToFollowPlayer = 1.3f;   // seconds until it sets out

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
    void OnUpdate() override;

private:
    float timer = 0;
};

// The player is larger for eleven seconds.
class PropAction_EasterEggMushroom : public Component, public IPropAction {
public:
    float AddValue = 0.5f;   // share of his size
    Ref<SceneObject> eatMushroomEffectPrefab;

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// Stops time for everybody but the player.
class PropAction_XPDaApple : public Component, public IPropAction {
public:
    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};
