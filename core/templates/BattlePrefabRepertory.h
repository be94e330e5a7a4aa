#pragma once

#include "engine/Component.h"

// The templates that battles make things from while they run, named in the arena's scene.
class BattlePrefabRepertory : public Component {
public:
    static inline Ref<BattlePrefabRepertory> instance;   // of the present battle

    // What bullets, skills and cannons bring
    Ref<SceneObject> lightBall;
    Ref<SceneObject> unitSelectorBox, unitSelectorSphere;
    Ref<SceneObject> skillShieldPrefab;
    Ref<SceneObject> floatCannon, boss13FloatCannon;
    Ref<SceneObject> boss14AdboardAttacker;

    // Props
    Ref<SceneObject> cheatDirivaProp, renaProp;   // thrown by the audience
    Ref<SceneObject> propFirework, propChest, propDrill;
    Ref<SceneObject> propArrow;   // over one that can be picked up
    Ref<SceneObject> swordPartBase;

    // Marks of the audience's requests
    Ref<SceneObject> missionMoveToHint, stayInAreaHint;
    Ref<SceneObject> airDropPoint;
    Ref<SceneObject> aimUnitPartFrame;

    void OnCreate() override { instance = this; }
};
