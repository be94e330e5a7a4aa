#pragma once

#include "units/bullets/Bullet_SingleTarget.h"
#include "units/bullets/PathBullets.h"

// What a BossHurricaneNormalGun tells each of its hurricanes.
struct HurricaneSettings {
    float delayStartMove = 0;   // real seconds for which it stays at the gun
    Quat forwardOffset = NoRotation;
    bool shouldChangeDirection = false;   // it wanders
    bool forceSetForwardOffset = false;   // but not in its first second
};

// Is born small, waits at its gun, and grows on its way.
class Bullet_BossHurricane_NormalHurricane : public Bullet_PathTarget {
public:
    HurricaneSettings settings;

    void OnSetDefaultData() override;
    void SetBirth() override;
    void Move(float dealtTime) override;
    void OnHitObstacle(Ref<Collider> wall) override;
    void DeadAction() override;
    void OnDestroy() override;

private:
    Routine Blow();

    bool m_StartMove = false;
    int m_WindLoopSFXPlayingID = 0;
};

// The gust that the boss leaves when he vanishes.
class Bullet_BossHurricane_TeleportHurricane : public Bullet_SingleTarget {
public:
    void SetBirth() override;
    void DeadAction() override;
    void OnDestroy() override;

private:
    int m_WindLoopSFXPlayingID = 0;
};
