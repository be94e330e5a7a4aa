#pragma once

// The units of weapons that are no guns.
#include "skills/units/DamageSkillUnitBase.h"

// A cone of heat; its hit box is "Fire".
class ThermalHoleSkillUnit : public DamageSkillUnitBase {
public:
    Ref<SceneObject> fireFX, coneCollider;

    void StartWork() override;
    void StopWork() override;
};

// Is tossed ahead of its master, once, and burns there with its hit box "Laser".
class I1BossThrowPlasmaSkillUnit : public DamageSkillUnitBase {
public:
    Ref<SceneObject> laserFX, chargeFX;

    void StartWork() override;
    bool IsWorking() const override { return isWorking; }

private:
    Routine DoLaser();

    bool m_HasDoLaser = false;
    bool isWorking = true;
};

class LandminePlacerSkillUnit : public SimpleSkillUnitBase {
public:
    Ref<SceneObject> landminePrefab, placePoint;

    void StartWork() override;
    void StopWork() override;

private:
    RoutineHandle placing;
};
