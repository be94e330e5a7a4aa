#include "skills/player/Action_Jump.h"

#include "core/time/AdvanceTimeComponent.h"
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

void Action_Jump::OnStartEffect() {
    SkillBase::OnStartEffect();
    riseSpeed = MasterUnit()->JumpPower;
    if (!canJumpTwice) {
        if (MasterUnit()->m_IsGrounded) DoJump();
    } else if (currentJumpCount <= 1) {
        DoJump();
        ++currentJumpCount;
    }
}

void Action_Jump::DoJump() {
    Sound::Post("Play_Player_Jump", object);
    if (Ref<ActionManagerBase> actions = MasterUnit()->ActionManager()) actions->TryPutJumpOrder();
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
    riseTimer += unit->TimeComponent()->DeltaTime();
    if (Ref<Body> body = unit->Rigidbody()) body->velocity.y = riseSpeed;
    if (!Time::HasCome(riseTimer, maxJumpTime)) return;
    SetFXActive(false);
    isRising = false;
}

void Action_Jump::SetFXActive(bool isActive) {
    for (const Ref<SceneObject>& effect : jumpFxs) {
        if (effect) effect->SetActive(isActive);
    }
}
