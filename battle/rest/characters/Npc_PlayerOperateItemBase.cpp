#include "battle/rest/characters/Npc_PlayerOperateItemBase.h"

#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/rewards/UnlockFansPanel.h"
#include "units/actions/PlayerActionManager.h"

REGISTER_COMPONENT(Npc_PlayerOperateItemBase) {
    Field("move", &Npc_PlayerOperateItemBase::m_PlayerAnimationKey);
    Field("spot", &Npc_PlayerOperateItemBase::m_TargetTransform);
    Field("facesIt", &Npc_PlayerOperateItemBase::m_IsFaceToItem);
}
REGISTER_COMPONENT(Npc_Seat) {}

Ref<Animator> Npc_PlayerOperateItemBase::PlayerAnimator() { return PlayerUnit::Current()->Animator(); }

Ref<PlayerActionManager> Npc_PlayerOperateItemBase::PlayerActions() {
    return PlayerAnimator()->Get<PlayerActionManager>();
}

void Npc_PlayerOperateItemBase::Interact() {
    NpcBase::Interact();
    inUse = this;
    PlayerInputManager::SetPlayerActionEnabled(false);
    PlayerUnit::Current()->InvincibleState.SetState(true);   // a blow would take the move's end away
    KorvaleSystem::canShow = false;   // closing it would set the player free in the middle of the move
    PlayerActions()->OnOperationStart.Add(this,
                                          &Npc_PlayerOperateItemBase::Npc_PlayerOperateItem_OnOperationStart);
    PlayerActions()->OnOperationEnd.Add(this,
                                        &Npc_PlayerOperateItemBase::Npc_PlayerOperateItem_OnOperationEnd);
}

// A dialog that closes meanwhile switches them on. The buttons on the screen can still open one. The player
// must not find them on in any frame: whoever presses twice would jump.
void Npc_PlayerOperateItemBase::OnLateUpdate() {
    if (inUse == Ref(this)) PlayerInputManager::SetPlayerActionEnabled(false);
}

void Npc_PlayerOperateItemBase::StopListening() {
    inUse = nullptr;
    StopRoutine("EndWithMove");
    PlayerUnit::Current()->InvincibleState.SetState(false);
    KorvaleSystem::canShow = true;
    UnlockFansPanel::PresentWaiting();
    PlayerActions()->OnOperationStart.Remove(
        this, &Npc_PlayerOperateItemBase::Npc_PlayerOperateItem_OnOperationStart);
    PlayerActions()->OnOperationEnd.Remove(this,
                                           &Npc_PlayerOperateItemBase::Npc_PlayerOperateItem_OnOperationEnd);
}

static Routine TurnPlayerTo(Vec3 point) {
    constexpr float TurnTime = 0.25f;
    Tween::FaceTo(PlayerUnit::Current()->object, point, TurnTime);
    co_await Seconds(TurnTime);
    PlayerUnit::Current()->FacePosition(point);
}

Routine Npc_PlayerOperateItemBase::NormalJ3Movement() {
    constexpr float Pace = 2;   // units a second
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Vec3 spot = m_TargetTransform->Position();
    co_await TurnPlayerTo(spot);
    for (Vec3 at = player->Position(); at != spot;) {
        at = MoveToward(at, spot, Pace * Time::Delta());
        player->object->SetPosition(at);
        PlayerAnimator()->SetFloat("Input_Move", 1);
        co_await NextFrame();
    }
    co_await TurnPlayerTo(m_IsFaceToItem ? Position() : spot + (spot - Position()));
    StartOperate();
}

void Npc_PlayerOperateItemBase::StartOperate() {
    PlayerAnimator()->ResetTrigger("OperateEnd");
    PlayerAnimator()->SetTrigger(m_PlayerAnimationKey);
    StartRoutine(Operating());
    StartRoutine(EndWithMove(), "EndWithMove");
}

// Whatever cuts the move short takes its key event away, and the player must get his controls back all the same.
Routine Npc_PlayerOperateItemBase::EndWithMove() {
    auto stands = [animator = PlayerAnimator()] {
        return animator->Current().Is("Idle") && !animator->IsInTransition();
    };
    co_await Until([stands] { return !stands(); });
    co_await Until(stands);
    Npc_PlayerOperateItem_OnOperationEnd();
}

// --- Npc_Seat

void Npc_Seat::Interact() {
    Npc_PlayerOperateItemBase::Interact();
    StartRoutine(NormalJ3Movement());
}

Routine Npc_Seat::Operating() {
    constexpr float GettingUp = 0.8f;
    float untilNextFan = 1;
    while (!PlayerInputManager::AnyKeyDown()) {
        untilNextFan -= Time::Delta();
        if (untilNextFan <= 0) {
            untilNextFan += 1;
            KorvaleSystem::AddFans(1, true);
            if (auto glow = EffectFactory::CreateEffect("HpUp"))
                glow->SetToTarget(PlayerUnit::Current()->object, true);
        }
        co_await NextFrame();
    }
    PlayerAnimator()->SetTrigger("OperateEnd");
    co_await Seconds(GettingUp);
    StopListening();
    PlayerInputManager::SetPlayerActionEnabled(true);
}
