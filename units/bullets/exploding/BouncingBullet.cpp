/*
 * Launches a bullet by its physics body and ends it after enough walls. OnEnable starts each
 * flight and uses the collider that Init looks up, so Init has to come first. A subclass gives the
 * launch velocity and has CountWall to report its walls.
 */
#include "units/bullets/exploding/BouncingBullet.h"

#include "engine/physics/Body.h"

REGISTER_COMPONENT(BouncingBullet) {
    Field("walls", &BouncingBullet::max_HitWallCount);
    Field("solidAfter", &BouncingBullet::m_DelayUseColliderTime);
}

void BouncingBullet::Init() {
    ExplodingBullet::Init();
    customMove = true;
    m_Collider = Get<Collider>();
}

void BouncingBullet::OnEnable() {
    m_HitWallCount = 0;
    lastWallAt = -1;
    m_Collider->SetEnabled(false);
    StartRoutine(Launch());
}

Routine BouncingBullet::Launch() {
    co_await EndOfFrame();   // by then it has its master
    if (!MasterUnit) co_return;
    SelfRig()->isKinematic = false;
    SelfRig()->velocity = LaunchVelocity();
    co_await Seconds(m_DelayUseColliderTime);
    m_Collider->SetEnabled(true);
}

void BouncingBullet::CountWall() {
    constexpr float SameBounce = 0.1f;   // seconds; where two pieces of the fence meet it touches both
    // The time is stored even for a touch that is not counted: after touches at 1.00 and 1.05, one
    // at 1.12 is compared with 1.05 and ignored too. Starting from -1 lets a wall count right at
    // launch.
    if (timer - std::exchange(lastWallAt, timer) < SameBounce) return;
    if (++m_HitWallCount >= max_HitWallCount) SetDead(false);
}

void BouncingBullet::DeadAction() {
    m_Collider->SetEnabled(false);
    ComeToRest();
    ExplodingBullet::DeadAction();
}
