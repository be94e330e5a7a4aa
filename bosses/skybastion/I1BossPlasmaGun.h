#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

#include <functional>
#include <string>
#include <vector>

class CapsuleCollider;
class I1BossController;
class Line;
class ParticleSystem;
class TimedMark;
class UnitPartLookTarget;

// Skybastion's beam. It charges, then sweeps the ground or follows the player, and ends at whatever stands in its way.
// Its parent is the mount, which turns it round.
class I1BossPlasmaGun : public Component {
public:
    using Callback = std::function<void()>;
    static constexpr float CHARGE_TIME = 2.2f;

    Ref<SceneObject> chargeFX, lastFX, redFX, groundFX;
    Ref<CapsuleCollider> attackCollider;
    LayerMask layerMask;   // that stop the beam
    std::vector<Ref<ParticleSystem>> m_LineParticles;
    std::vector<Ref<Line>> m_LineRenderers;
    Ref<UnitPartLookTarget> lookAtComponent;
    Ref<TimedMark> circleMark, laneMark;

    // Each calls back at its end. The first three are refused while one of them runs, and with a radius of 0.
    void CircleAttack(float attackRadius, Callback callback);
    void VerticalAttack(Callback callback);
    void RampageAttack(float attackRadius, Callback callback);   // winds outward from that radius
    void TrackAttack(float duration, Callback callback);
    void ShutDown();   // for good, also when its barrel breaks

    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    Routine Circle(float radius, Callback callback);
    Routine Vertical(Callback callback);
    Routine Rampage(float radius, Callback callback);
    Routine TrackAction(float delay, float duration, Callback callback);

    void StartCharging();
    Routine DoCharge(float chargeTime);
    Routine Aim(std::string blow, float pitch, float groundTime);
    Routine End(std::string blow, Callback callback);
    void LaserStop();
    float PitchFor(float radius) const;
    float ReachAt(float pitch) const;   // how far away the beam meets the ground
    void MarkCircle(float radius, float stay);

    void ShowBeam(bool isShown);
    void UpdateAttackPointEffect(Ref<SceneObject> effect);
    void SetLaserLength(float length);
    void SetGroundFXLastTime(float lastTime);

    Ref<I1BossController> m_BossController;
    Ref<SceneObject> m_Parent;
    RoutineHandle attack;
    bool m_IsCharging = false;   // until the gun is back at rest
    int beamSound = 0;
};
