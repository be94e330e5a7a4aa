// How a unit is moved, falls, lands, jumps, flies from a hit and turns.
#include "units/UnitBase.h"

#include "core/time/AdvanceTimeComponent.h"
#include "engine/UnpausedTime.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "player/PlayerManager.h"
#include "units/actions/ActionManagerBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <algorithm>

// --- Each physics step

void UnitBase::UpdateMovement() {
    if (!Rigidbody()) return;
    UpdateExtraRigMovement();
    SetExtraGravity();
}

void UnitBase::UpdateExtraRigMovement() {
    if (IgnoreExtraRigidbodyMovementState.IsActive() || TimeComponent()->RealTimeScale() <= 0) return;
    // The physics step is always as long, whatever pace the unit's time has.
    RigExtraVelocity = ExtraMovementMgr()->CalculateCurrentMovement() / Time::StepLength;
    Ref<Body> rigidbody = Rigidbody();
    if (rigidbody->useGravity) {
        RigExtraVelocity.y = 0;
        rigidbody->velocity = {RigExtraVelocity.x, rigidbody->velocity.y, RigExtraVelocity.z};
    } else {
        rigidbody->velocity = RigExtraVelocity;
    }
}

void UnitBase::SetExtraGravity() {
    Ref<Body> rigidbody = Rigidbody();
    if (!rigidbody || !rigidbody->useGravity) return;
    rigidbody->AddForce(Physics::Gravity * (GravityMultiplier * TimeComponent()->RealTimeScale()),
                        Push::Acceleration);
}

// --- The ground

void UnitBase::CheckGroundStatus() {
    if (noticeHitFly) {
        // It still stands on what it takes off from.
        noticeHitFly = false;
        m_IsGrounded = m_LastGoundedState = false;
        return;
    }
    if (groundStateKeepTimer > 0) {
        groundStateKeepTimer -= TimeComponent()->DeltaTime();
        return;
    }
    FindGround();
    if (m_IsGrounded != m_LastGoundedState) {
        if (m_IsGrounded) GetGround();
        m_LastGoundedState = m_IsGrounded;
    }
    SetAnimatorBool(AniStateOnGround, m_IsGrounded);
}

void UnitBase::FindGround() {
    Vec3 foot = Position();
    Vec3 halfSize{m_CheckGroundAreaSize, m_GroundCheckDistance, m_CheckGroundAreaSize};
    validHitInfoList = Physics::SweepBox(foot, halfSize, NoRotation, -Up, m_GroundCheckDistance, Layers::All,
                                         Triggers::Ignore);
    std::erase_if(validHitInfoList, [&](const RayHit& hit) {
        return hit.collider->object->Root() == object || hit.collider->WorldBounds().center.y > foot.y;
    });
    if (validHitInfoList.empty()) {
        m_IsGrounded = false;
        GroundNormal = Up;
        return;
    }
    std::ranges::stable_sort(validHitInfoList, std::ranges::greater(), &RayHit::distance);
    if (IsPlayerUnit()) GroundNormal = validHitInfoList[0].normal;
    constexpr float Rest = 0.05f;   // what the contact leaves of a fall
    if (Rigidbody() && Rigidbody()->velocity.y <= Rest) m_IsGrounded = true;
    groundStateKeepTimer = groundStateKeepTime;
}

void UnitBase::GetGround() {
    if (Ref<ActionManagerBase> actions = ActionManager()) actions->OnGetGrounded();
    OnGetGrounded(m_HitFlyingState);
    if (m_HitFlyingState) {
        if (Ref<::Agent> own = Agent()) own->SetEnabled(true);
        HitFlyDown();
    }
    if (IsPlayerUnit()) PlayerManager::TriggerPlayerEvent(PlayerEventType::GetGrounded);
}

void UnitBase::JumpOrderCheck() {
    if (IsOnGround() && jumpOrder) JumpAction();
}

void UnitBase::JumpAction() {
    if (IsPlayerUnit()) {
        PlayerManager::TriggerPlayerEvent(PlayerEventType::StartJump);
    } else if (Ref<Body> rigidbody = Rigidbody()) {
        rigidbody->velocity = Up * JumpPower;
    }
    jumpOrder = false;
}

// --- Flying from a hit

void UnitBase::NoticeHitFly() {
    constexpr float AgentRest = 2;   // real seconds
    SetAnimatorBool(AniHitFlyingBool, true);
    if (Ref<::Animator> own = Animator()) own->SetTrigger(AniHitFlyTrigger);
    if (Ref<::Agent> own = Agent()) {
        own->SetEnabled(false);
        if (IsPerformanceMatchEnemy())
            Timers::AfterUnpaused(
                AgentRest, [own] { own->SetEnabled(true); }, own);
    }
    if (Ref<Body> rigidbody = Rigidbody()) {
        rigidbody->isKinematic = false;
        rigidbody->useGravity = true;
    }
    noticeHitFly = true;
    m_IsGrounded = false;
    m_LastGoundedState = true;
    if (!m_HitFlyingState) IgnoreExtraRigidbodyMovementState.SetState(true);
    m_HitFlyingState = true;
}

void UnitBase::HitFly(const Vec3& hitFlyPower) {
    constexpr float LeastRise = 3;
    NoticeHitFly();
    if (Ref<Body> rigidbody = Rigidbody()) {
        rigidbody->velocity = {hitFlyPower.x, std::max(hitFlyPower.y, LeastRise), hitFlyPower.z};
    }
}

void UnitBase::HitFlyDown() {
    m_HitFlyingState = false;
    if (Ref<Body> rigidbody = Rigidbody()) rigidbody->velocity = Zero;
    SetAnimatorBool(AniHitFlyingBool, false);
    if (IgnoreExtraRigidbodyMovementState.IsActive()) IgnoreExtraRigidbodyMovementState.SetState(false);
}

void UnitBase::SetAnimatorBool(const char* name, bool value) {
    if (Ref<::Animator> own = Animator()) own->SetBool(name, value);
}

// --- Turning

Vec3 UnitBase::FacePosition(const Vec3& tarPos) {
    Vec3 direction = GetFacePosition(tarPos);
    object->SetForward(direction);
    return direction;
}
Tween UnitBase::FaceToTarget(Ref<SceneObject> target, float time) {
    return Tween::LookAlong(object, GetFacePosition(target->Position()), time);
}
void UnitBase::SetToTransform(Ref<SceneObject> tar) {
    object->SetPosition(tar->Position());
    object->SetRotation(tar->Rotation());
}
void UnitBase::FaceEulerAngle(const Vec3& dir) { object->SetEuler(dir); }
