#include "skills/player/Action_Attack.h"

#include "battle/Battle0PlotController.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "player/drones/Action_Rena.h"
#include "player/input/PlayerInputManager.h"
#include "skills/SkillManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"

REGISTER_COMPONENT(Action_Attack) {
    Field("canAttack", &Action_Attack::canAttack);
    Field("chargeFX", &Action_Attack::chargeFX);
    Field("chargeCompleteFX", &Action_Attack::chargeCompleteFX);
    Field("chargeLastFX", &Action_Attack::chargeLastFX);
}

static void Show(const Ref<SceneObject>& effect, bool isShown) {
    if (effect) effect->SetActive(isShown);
}

Action_Attack::Action_Attack() {
    skillHotButton = SkillHotButton::Attack;
    SkillName = "普通攻击";
    SkillDesc = "能够进行6次连续斩击";
    CastType = SkillCastType::NoneTarget;
    SkillStartLastTime = 0.3f;
    SkillAffectLastTime = Endless;
}

void Action_Attack::OnKeyPressed() {
    SkillBase::OnKeyPressed();
    // A long frame may hide that the button was let go between two presses.
    if (State != SkillRunningState::Ready) Release();
    if (!MasterUnit()->ForbidAttackState.IsActive()) return;
    if (!SceneStartSetting::instance || !SceneStartSetting::instance->IsBattleScene()) return;
    Ref<BossCoreBase> boss = BossCoreBase::OfBattle();
    if (!boss || boss->disarmedHint.empty()) return;
    HintMessagePanel::Instance()->ShowFixedMessage(
        L10NManager::GetCurrentL10NContentByKey(boss->disarmedHint), FixedLabelType::LeftCenter, true, 2,
        true);
}

bool Action_Attack::CheckAvailable() {
    return SkillBase::CheckAvailable() && canAttack && !MasterUnit()->ForbidAttackState.IsActive();
}

void Action_Attack::StartSkill() {
    // First, for the run may end at once. Whoever goes on holding the button charges during the blow.
    if (Ref<ActionManagerBase> actions = MasterUnit()->ActionManager()) actions->TryPutAtkOrder();
    SkillBase::StartSkill();
    if (SceneStartSetting::instance && SceneStartSetting::instance->IsBattleScene() &&
        MasterUnit()->IsPlayerUnit()) {
        ArmDrones();
    }
}

// Every attack makes the companion drones shoot as well.
void Action_Attack::ArmDrones() {
    if (SceneStartSetting::IsNoviceScene()) {
        Ref<Battle0PlotController> plot = Scenes::Find<Battle0PlotController>();
        if (!plot || !plot->canRenaAttack) return;
    }
    if (Ref<Action_Rena> drones = MasterUnit()->Get<PlayerUnit>()->action_Rena()) drones->SetAutoAttack();
}

// --- Tap or charge

bool Action_Attack::IsButtonHeld() { return PlayerInputManager::GetButton(PlayerActionID()); }

bool Action_Attack::IsStateChargable() const {
    Ref<Animator> animator = MasterUnit()->Animator();
    return animator && animator->Current().HasTag(TAG_CHARGABLE);
}

bool Action_Attack::CanCharge() const {
    Ref<Animator> animator = MasterUnit()->Animator();
    return animator && animator->Bool(UnitBase::AniStateOnGround) && IsStateChargable() &&
           MasterSkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Charge);
}

void Action_Attack::OnPrepareUpdate(float, float) {
    if (!IsButtonHeld() || !CanCharge()) Release();
}

void Action_Attack::OnStartEffect() {
    SkillBase::OnStartEffect();
    isChargeComplete = false;
}

void Action_Attack::OnAffectingUpdate(float, float timer) {
    StartCharge();
    if (!IsStateChargable()) {
        // Something else has begun, a jump for example: it must not turn into the chip's skill.
        ForceInterrupt();
    } else if (!IsButtonHeld()) {
        Release();
    } else if (!isChargeComplete && Time::HasCome(timer, ChargeTime)) {
        isChargeComplete = true;
        CompleteCharge();
    }
}

void Action_Attack::Release() {
    // A dialog that takes the buttons away lets go of them, too.
    isReleased = PlayerInputManager::PlayerActionEnabled();
    ForceInterrupt();
    isReleased = false;
}

void Action_Attack::OnEndSkill() {
    SkillBase::OnEndSkill();
    ResetChargeFX();
    if (!isReleased || !HasAffected || !isChargeComplete) return;
    MasterSkillManager()->StartCastSkill(
        MasterSkillManager()->GetSkillWithSkillHotButton(SkillHotButton::Charge));
}

void Action_Attack::StartCharge() { Show(chargeFX, true); }

void Action_Attack::CompleteCharge() {
    for (const Ref<SceneObject>& effect : {chargeCompleteFX, chargeLastFX}) {
        Show(effect, false);
        Show(effect, true);   // plays from its start
    }
}

void Action_Attack::ResetChargeFX() {
    Show(chargeLastFX, false);
    Show(chargeFX, false);
}
