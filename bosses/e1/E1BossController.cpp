/*
 * Starts the fencer's moves and supplies the movement and results that they call for. A move
 * begins with an animator trigger; once it plays, the action manager and the state behaviours call
 * back here. The target of a feint or reverse dash waits in m_JumpTarget in between, so the Use
 * method has to come before its callback. Lunges run as handlers on the unit's movement manager.
 */
#include "bosses/e1/E1BossController.h"

#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/e1/E1BossCore.h"
#include "bosses/e1/E1BossShieldPart.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "units/movement/ExtraMovementMgrComponent.h"

REGISTER_COMPONENT(E1BossController) {
    using Self = E1BossController;
    Field("dashSwordEffect", &Self::reverseDashStabSwordFX);
    Field("dashSmokeEffect", &Self::reverseDashStabSmokeFX);
    Field("dashCurve", &Self::dashCurve);
    Operation("UseTrippleStab", &Self::UseTrippleStab);
    Operation("UseDashStab", &Self::UseDashStab);
    Operation("UseStepBack", &Self::UseStepBack);
    Operation("UseStepFront", &Self::UseStepFront);
    Operation("UseStepLeft", &Self::UseStepLeft);
    Operation("UseStepRight", &Self::UseStepRight);
    Operation("UsePerformance", &Self::UsePerformance);
    Operation("UseFeintJump", &Self::UseFeintJump);
    Operation("UseRotateDance", &Self::UseRotateDance);
    Operation("UseReverseDashStab", &Self::UseReverseDashStab);
    Operation("GetUp", &Self::GetUp);
}

// Prepares a lunge in which the curve gives the share of the distance covered over the time.
// Nothing moves until the caller hands it to a movement manager with SetMasterAndRun.
static std::shared_ptr<ExtraMovementHandler> NewLunge(const Vec3& direction, float distance, float seconds,
                                                      const Curve& curve) {
    auto lunge = ExtraMovementHandler::New();
    lunge->CureveControlType = CureveControlType::ByDistance;
    lunge->SetMoveDistance(distance).SetLastTime(seconds).SetMovementCurve(curve).SetDirection(direction);
    return lunge;
}

void E1BossController::OnStart() {
    BossControllerBase::OnStart();
    m_E1Boss = Get<E1BossCore>();
    // Without the core the shield stays null, and TakeBackShield then does nothing.
    if (!m_E1Boss) return Log::Error(Describe(), " needs an E1BossCore beside it");
    m_Shield = m_E1Boss->shield;
}

void E1BossController::OnDead() {
    BossControllerBase::OnDead();
    // A lunge that is still running would otherwise carry the dead fencer on.
    bossUnit->ExtraMovementMgr()->ClearMovementHandlers();
}

void E1BossController::Rampage() {
    BossControllerBase::Rampage();
    SetAnimatorTrigger("Transfer");
}

void E1BossController::TakeBackShield() {
    if (m_Shield) m_Shield->SetIsDefending(false);
}

// Needs a target: the callbacks check m_JumpTarget before they call this.
Vec3 E1BossController::WayToTarget() const { return Flat(m_JumpTarget->Position() - Position()); }

// --- The feint

void E1BossController::UseFeintJump(Ref<SceneObject> target) {
    SetAnimatorTrigger("FeintJump");
    // Stored even when it is null, so that the callback does not jump at the target of an earlier
    // move.
    m_JumpTarget = target;
    if (target) Tween::FaceTo(object, target->Position(), 0.25f);
}

// Aims once more, since the target may have moved since the trigger. The lunge covers exactly the
// level way to it in 0.3 seconds at an even speed: 6 units away means 20 units a second.
void E1BossController::FeintJumpCallback() {
    if (!m_JumpTarget) return;
    Tween::FaceTo(object, m_JumpTarget->Position(), 0.1f);
    Vec3 way = WayToTarget();
    NewLunge(Normalized(way), Length(way), 0.3f, Curve::Linear(0, 0, 1, 1))
        ->SetMasterAndRun(bossUnit->ExtraMovementMgr());
}

// --- Backwards across the arena

void E1BossController::UseReverseDashStab(Ref<SceneObject> target) {
    m_JumpTarget = target;
    SetAnimatorTrigger("ReverseDashStab");
}

// The way is always 20 units, whatever the distance to the target: with the target 8 units off,
// the fencer ends up 12 units beyond it, if nothing stops it.
void E1BossController::ReverseDashStabCallback() {
    constexpr float Distance = 20, Seconds = 1.2f;
    if (!m_JumpTarget) return;
    Vec3 direction = Normalized(WayToTarget());
    // The fencer turns its back to the target while the lunge goes towards it.
    object->SetForward(-direction);
    auto dash = NewLunge(direction, Distance, Seconds, dashCurve);
    // The effect is captured by itself and lights up when the handler starts to run;
    // ReverseDashStabEndCallback puts it out.
    dash->OnStartRunAction = [effect = reverseDashStabSwordFX] {
        if (effect) effect->SetActive(true);
    };
    dash->SetMasterAndRun(bossUnit->ExtraMovementMgr());
}

void E1BossController::ReverseDashStabEndCallback() {
    if (reverseDashStabSwordFX) reverseDashStabSwordFX->SetActive(false);
    if (reverseDashStabSmokeFX) EngineExtendAPI::ReActive(reverseDashStabSmokeFX);
}

// --- For the audience

void E1BossController::UsePerformance() {
    // Both results are cleared before the trigger, so that whoever reads them sees neither success
    // nor failure until this performance ends.
    m_PerformanceSuccess = m_PerformanceFail = false;
    SetAnimatorTrigger("Performance");
}

void E1BossController::OnPlayPerformanceEnd() {
    constexpr float Excitement = 5;
    m_PerformanceSuccess = true;
    if (AudienceManager::instance) AudienceManager::instance->ChangeExciteCount(Excitement);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Dance");
}

// Can come more than once for one performance, from the release and from the exit. After a success
// it changes nothing; without one the first call records the failure, so the two flags are never
// both true.
void E1BossController::OnPlayPerformanceInterrupt() {
    if (!m_PerformanceSuccess) m_PerformanceFail = true;
}
