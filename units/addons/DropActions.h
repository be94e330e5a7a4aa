// What falls out of a unit when it dies. They stand on the unit's own object.
#pragma once

#include "units/addons/DeathActions.h"

class PickableProp;

class UnitAction_DeadDropProp : public DeathAction {
public:
    Ref<SceneObject> PropObjType;
    bool isEnabled = true;

    // Nothing falls in the scenes for trying things that have no props.
    static Ref<PickableProp> DropFrom(const SceneObject& source, Ref<SceneObject> original);

    void Act() override;
};

// Parts of one sword that the player still lacks; none in a daily challenge.
class UnitAction_DeadDropSwordPart : public DeathAction {
public:
    int swordPartIDPrefix = 0;   // 301 for the parts 3010 to 3017
    int rate = 100;              // of each attempt: it fails when a draw from 0 to 99 is above this
    int minDropCount = 1, maxDropCount = 1;   // attempts

    // One that is neither owned nor has been dropped in this battle; -1 when there is none.
    static int GetCanDropSwordPartID(int prefix);
    // Drops such a one. False when there is none.
    static bool DropMissingPart(int prefix, const Vec3& place, bool parabolaDrop);

    void Act() override;
};

// Of a crate: its children that have bodies fly apart, with gold and one health pickup among them.
class UnitAction_DeadExplose : public DeathAction {
public:
    float exploseForce = 10, exploseRadius = 5;
    Ref<SceneObject> explosePosition;
    Ref<SceneObject> GoldPrefab, HpPrefab;
    Ref<SceneObject> GoldPosition;   // where both appear
    int goldNum = 0;

    void Act() override;

private:
    void BlowAway(SceneObject& piece) const;
};
