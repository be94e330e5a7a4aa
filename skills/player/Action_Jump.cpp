#include "skills/player/Action_Jump.h"

#include "core/time/AdvanceTimeComponent.h"
#include "engine/animation/Animator.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_COMPONENT(Action_Jump) {
    Field("jumpFxs", &Action_Jump::jumpFxs);
    Field("canJumpTwice", &Action_Jump::canJumpTwice);
    Field("maxJumpTime", &Action_Jump::maxJumpTime);
}

Action_Jump::Action_Jump() {
    skillHotButton = SkillHotButton::Jump;
    SkillName = "跳跃";
    SkillDesc = "跳跃而起";
    SkillIcon = "A0";
    CastType = SkillCastType::NoneTarget;
}

// The hop of a blow is none of his own: whoever jumps out of it jumps from the ground.
bool Action_Jump::CanTakeOff() const {
    if (canJumpTwice) return currentJumpCount <= 1;
    Ref<UnitBase> unit = MasterUnit();
    return unit->IsOnGround() || (unit->Animator() && unit->Animator()->Current().HasTag(TAG_HOP));
}

bool Action_Jump::CheckAvailable() { return SkillBase::CheckAvailable() && CanTakeOff(); }

void Action_Jump::OnStartEffect() {
    SkillBase::OnStartEffect();
    riseSpeed = MasterUnit()->JumpPower;
    if (!CanTakeOff()) return;
    DoJump();
    ++currentJumpCount;
}

void Action_Jump::DoJump() {
    Ref<UnitBase> unit = MasterUnit();
    Sound::Post("Play_Player_Jump", object);
    if (Ref<ActionManagerBase> actions = unit->ActionManager()) actions->TryPutJumpOrder();
    if (!canJumpTwice && !unit->IsOnGround()) unit->JumpAction();   // the order waits for the ground
    isRising = true;
    riseTimer = 0;
    SetFXActive(true);
}

void Action_Jump::OnUpdate() {
    Ref<UnitBase> unit = MasterUnit();
    if (!unit) return;
    if (!isRising) {
        if (unit->m_IsGrounded) currentJumpCount = 0;
        return;
    }
    if (IsCarriedOff()) return EndRise();
    riseTimer += unit->TimeComponent()->DeltaTime();
    if (Ref<Body> body = unit->Rigidbody()) body->velocity.y = riseSpeed;
    if (Time::HasCome(riseTimer, maxJumpTime)) EndRise();
}

// Thrown, held or killed he rises no further.
bool Action_Jump::IsCarriedOff() const {
    return MasterUnit()->IsDead() || MasterUnit()->IgnoreExtraRigidbodyMovementState.IsActive();
}

void Action_Jump::EndRise() {
    SetFXActive(false);
    isRising = false;
}

void Action_Jump::SetFXActive(bool isActive) {
    for (const Ref<SceneObject>& effect : jumpFxs) {
        if (effect) effect->SetActive(isActive);
    }
}
