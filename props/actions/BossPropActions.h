// The props that belong to the fight with one boss.
#pragma once

#include "props/actions/PropAction_AddSkill.h"

class PlayerUnit;
enum class CubeType;

// The robot's pilot: the player carries him for a while, the robot takes him back in.
class PropAction_Tavrek : public PropAction_AddSkill {
public:
    float HoldMaxTime = 20;

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// The player has his own sword again.
class PropAction_AddPlayerSword : public Component, public IPropAction {
public:
    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// A cube that has broken off the cube boss, in a colour that is drawn when it is made.
class PropAction_AddCube : public Component, public IPropAction {
public:
    Ref<SceneObject> m_GreenEffect, m_RedEffect, m_YellowEffect, m_BlueEffect;
    int index = 0;   // which of the boss's cubes it was

    CubeType brokenCubeType() const { return color; }

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
    void OnCreate() override;

private:
    CubeType color{};
};

// One of the sword master's flying swords. All others on the ground fly to it, and they follow the player in a row.
class PropAction_Boss11FlySwordsGatheredTogether : public Component, public IPropAction {
public:
    Ref<SceneObject> m_FlySwordPrefab;   // a FollowingSword

    void DoActionToUnit(Ref<UnitBase> actionUnit) override;
};

// Floats behind whom its tree says.
class FollowingSword : public Component {
public:
    float distance = 1.2f;
    float speed = 5;   // share of the way in a second

    void Follow(Ref<SceneObject> target, Ref<SceneObject> player);
};
