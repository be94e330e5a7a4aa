#pragma once

#include "bosses/UnitPart.h"

class AtkActionController;
class CollisionCheckHelper;

// Waits for the other side to step on it, warns, and strikes with its hit box "Boom".
class I1BossLandmine : public UnitCore {
public:
    Ref<CollisionCheckHelper> boomTrigger;
    std::string warningAudio;
    Ref<SceneObject> idleFX, warningFX;
    float boomDelay = 1;   // scaled seconds

    void OnStart() override;

protected:
    virtual bool IsSetOffBy(const UnitBase& unit) const;
    virtual void StartDoAttack();

    Ref<AtkActionController> m_AtkActionController;

private:
    void BoomTrigger_OnTriggerEnterEvent(Ref<Collider> self, Ref<Collider> other);
    Routine DoBoom(float delay);

    bool m_HasBoom = false;
};

// A part of the boss that lays mines for as long as it is whole.
class I1BossLandminePlacer : public UnitPart {
public:
    Ref<SceneObject> placePoint, landminePrefab;

    void PlaceLandmine();
};
