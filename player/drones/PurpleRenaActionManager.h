#pragma once

#include "player/drones/RenaActionManagerBase.h"

class CapsuleCollider;
class Line;

// The drone with the laser, which reaches as far as the first thing in its way.
class PurpleRenaActionManager : public RenaActionManagerBase {
public:
    static constexpr const char* ATK_NAME_LASER = "LaserRena";

    Ref<SceneObject> laserFx, fireFx;   // the beam, with its lines, and the flash where it begins
    Ref<CapsuleCollider> m_LaserCollider;

    void KeyEvent_DoAttack() override;
    void KeyEvent_StopAttack() override;
    void OnUpdateOthers(float dealtTime) override;
    void OnStart() override;

private:
    float FreeLength() const;
    void SetLaserLength(float length);
    void OnLaserDamage(Ref<UnitBase> target, Vec3 hitPoint);
};
