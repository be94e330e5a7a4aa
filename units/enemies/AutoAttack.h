#pragma once

#include "engine/Component.h"
#include "units/damage/DamageData.h"

class UnitBase;

// The blow of a simple enemy: when the player is near it winds up, standing still, and then strikes all its
// enemies in a cone before it.
class AutoAttack : public Component {
public:
    static constexpr const char* ATTACK_ANIMAITON_TYPE_KEY = "AttackAnimationType";

    DamageData DamageDataSet;
    float attackCheckDuration = 2;   // seconds from one wind-up until the next may begin
    float attackStartDuration =
        1;   // real seconds of the wind-up: a hit-stop doesn't stretch it, a pause does
    float attackDistanceRange = 2;
    float attackAngleRangle = 80;   // degrees from side to side
    std::string attackAudio;
    Ref<SceneObject> mark;   // shows on the ground during the wind-up; light blows have none

    Ref<UnitBase> CheckPlayerInAttackRange() const;   // absent when he is not
    void DoDamage();

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override { EndWindUp(); }

private:
    void BeginWindUp();
    void GoOnWindingUp();
    void EndWindUp();

    Ref<UnitBase> unit;
    float rested = 0, woundUp = 0;   // seconds
    bool isWindingUp = false;
};
