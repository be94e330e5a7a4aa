#include "skills/player/Action_Dash.h"

#include "core/util/CommonUtil.h"
#include "engine/effects/lines/Trail.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/input/PlayerInputManager.h"
#include "skills/SkillManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_LimitDodge.h"
#include "swordcasting/buffs/MoveSwordBuffs.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

REGISTER_COMPONENT(Action_Dash) {
    Field("SpdCurve", &Action_Dash::SpdCurve);
    Field("distance", &Action_Dash::distance);
    Field("duration", &Action_Dash::duration);
    Field("reverse", &Action_Dash::reverse);
    Field("dashFxs", &Action_Dash::dashFxs);
    Field("trail", &Action_Dash::trail);
    Field("dashAudio", &Action_Dash::dashAudio);
}

Action_Dash::Action_Dash() {
    skillHotButton = SkillHotButton::Dodge;
    SkillName = "冲刺";
    SkillDesc = "快速向前冲刺6米";
    SkillIcon = "A0";
    CastType = SkillCastType::NoneTarget;
    SkillCd = duration + 0.5f;
    ActiveConditionType.PermitActiveInSlience = true;
    InterruptType.InterruptBySilence = false;
}

// The prop button aims with the same stick: pressed in the same frame, it goes first.
bool Action_Dash::CheckAvailable() {
    return SkillBase::CheckAvailable() && !MasterUnit()->ForbidDashOrderState.IsActive() &&
           !PlayerInputManager::GetButtonDown(InputConsts::Prop);
}

bool Action_Dash::KeepsEarlyPress() const { return !PlayerInputManager::GetButtonDown(InputConsts::Prop); }

void Action_Dash::OnStartEffect() {
    SkillBase::OnStartEffect();
    Ref<UnitBase> unit = MasterUnit();
    Announce();
    SetFXActive(true);
    Sound::Post(dashAudio, object);
    Ref<ActionManagerBase> actions = unit->ActionManager();
    if (canEnterAnimationState && actions) actions->TryPutDashOrder();

    auto hold = [](UnitBase& held, bool isHeld) {
        held.ForbidPlayerTurnOrder.SetState(isHeld);
        held.ForbidMoveOrderState.SetState(isHeld);
        held.ForbidTurnOrderState.SetState(isHeld);
        held.ForbidDashOrderState.SetState(isHeld);
    };
    hold(*unit, true);
    if (!unit->ForbidTurnToDashDirState.IsActive() && actions) actions->TryTurnToInputDirection();

    auto movement = ExtraMovementHandler::New();
    movement->CureveControlType = CureveControlType::ByDistance;
    movement->SetMoveDistance(DashDistance())
        .SetLastTime(duration)
        .SetMovementCurve(SpdCurve)
        .SetDirection(Direction());
    // The unit may have lost this skill by then.
    movement->OnRemoveAction = [hold, unit, self = Ref<Action_Dash>(this)] {
        if (unit) hold(*unit, false);
        if (self) self->SetFXActive(false);
    };
    movement->SetMasterAndRun(unit->ExtraMovementMgr());
}

void Action_Dash::Announce() {
    PlayerManager::TriggerPlayerEvent(PlayerEventType::Dash);
    if (forceCasted) PlayerManager::TriggerPlayerEvent(PlayerEventType::DashWithDirection);
    if (!MasterUnit()->IsPlayerUnit()) return;
    MasterUnit()->BuffManager()->AddBuff<Buff_LimitDodge>(true);
    PlayerInputManager::SetVibration(0.25f, 0.06f, 0, 1);
}

Vec3 Action_Dash::Direction() const {
    Ref<UnitBase> unit = MasterUnit();
    // Whoever must not turn dashes sideways.
    if (!forceCasted && unit->ForbidTurnToDashDirState.IsActive()) {
        Vec2 input =
            PlayerInputManager::GetNormalizedAxis2D(InputConsts::Move_Horizontal, InputConsts::Move_Vertical);
        return CommonUtil::GetCameraRelativeDirection(input);
    }
    Vec3 forward = unit->object->Forward();
    return reverse ? -forward : forward;
}

float Action_Dash::DashDistance() const {
    Ref<SwordBuff304> suit = MasterUnit()->BuffManager()->FindBuff<SwordBuff304>();
    return suit ? distance * (1 + suit->Share()) : distance;
}

void Action_Dash::SetFXActive(bool isActive) {
    for (const Ref<SceneObject>& effect : dashFxs) {
        if (effect) effect->SetActive(isActive);
    }
    if (trail) trail->emitting = isActive;
}
