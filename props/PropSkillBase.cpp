#include "props/PropSkillBase.h"

#include "core/config/L10NManager.h"
#include "player/PlayerManager.h"
#include "props/PlayerWeaponHelper.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/Buff_SuperArmor.h"
#include "skills/player/IdleOrRun.h"
#include "ui/battlehud/PlayerStatusPanel.h"
#include "ui/effects/ScreenEffectController.h"
#include "ui/hud/HintMessagePanel.h"
#include "units/UnitBase.h"
#include "units/actions/ActionManagerBase.h"
#include "units/models/UnitExtraModel.h"
#include "units/models/UnitExtraModelMgrComponent.h"

REGISTER_COMPONENT(PropSkillBase) {}

static Ref<ScreenEffectController> PropScreenEffect() {
    return PlayerStatusPanel::instance ? PlayerStatusPanel::instance->propEffect : nullptr;
}

PropSkillBase::PropSkillBase() {
    skillHotButton = SkillHotButton::Prop;
    InterruptType.InterruptByNewSkillOrder = false;
    InterruptType.InterruptByStun = false;
    InterruptType.InterruptBySilence = false;
}

Ref<PlayerWeaponHelper> PropSkillBase::PlayerWeaponHelper() {
    if (!weaponHelper) weaponHelper = MasterUnit()->object->GetBelow<::PlayerWeaponHelper>();
    return weaponHelper;
}

Ref<UnitExtraModel> PropSkillBase::BackHolder() const {
    return MasterUnit()->UnitExtraModelMgr()->BackItemExtraModel;
}

// --- Carried

void PropSkillBase::OnInit() {
    SkillBase::OnInit();
    m_PlayerAnimator = MasterUnit()->Animator();
    if (ExtraModelName.empty() || !BackHolder()) return;
    // It shows through walls with the player. An outline of its own would show it through him as well.
    ExtraModel = BackHolder()->LoadModel(ExtraModelName);
}

void PropSkillBase::OnRemove() {
    SkillBase::OnRemove();
    Release();
    // Whoever falls as its use begins has lost it, too.
    if (!isUsed) PlayerManager::TriggerPlayerEvent(PlayerEventType::RemoveItemSkill);
    if (ExtraModel) BackHolder()->ClearModel();
}

bool PropSkillBase::CheckAvailable() {
    return SkillBase::CheckAvailable() && (isPlayingSkill || IsIdleOrRun(m_PlayerAnimator));
}

void PropSkillBase::OnKeyPressed() {
    SkillBase::OnKeyPressed();
    if (isPlayingSkill || IsIdleOrRun(m_PlayerAnimator)) return;
    HintMessagePanel::Instance()->ShowFixedMessage(
        L10NManager::GetCurrentL10NContentByKey("Hint.PropSkill.InAction"), FixedLabelType::LeftCenter, true,
        2, true);
}

// --- Used

void PropSkillBase::OnStarting() {
    SkillBase::OnStarting();
    isPlayingSkill = true;
    MasterUnit()->BuffManager()->AddBuff<Buff_SuperArmor>(true);
    if (m_PlayerAnimator) m_PlayerAnimator->Play("Idle");
    if (ExtraModel) BackHolder()->SetShowState(false);
    Ref<ScreenEffectController> edges = PropScreenEffect();
    hasShownScreenEffect = edges && !edges->IsShow();
    if (hasShownScreenEffect) edges->Show();
}

void PropSkillBase::OnStartEffect() {
    SkillBase::OnStartEffect();
    OnUseBossItem(exciteCount);
}

void PropSkillBase::OnUseBossItem(int rewardCount) {
    isUsed = true;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::UseBossItem, rewardCount, CommentaryPropName);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::RemoveItemSkill);
}

bool PropSkillBase::CheckStartAffectCondition() { return MasterUnit()->IsAlive(); }
bool PropSkillBase::CheckAffectingCondition() { return MasterUnit()->IsAlive(); }

void PropSkillBase::OnEndSkill() {
    SkillBase::OnEndSkill();
    if (!isPlayingSkill) return;
    Release();
    if (ExtraModel) BackHolder()->SetShowState(true);
    Ref<ActionManagerBase> actions = MasterUnit()->ActionManager();
    if (actions && MasterUnit()->IsAlive()) actions->SwithToIdle();
}

// Also of one that is taken away in the middle of its use.
void PropSkillBase::Release() {
    if (!std::exchange(isPlayingSkill, false)) return;
    MasterUnit()->BuffManager()->RemoveBuff<Buff_SuperArmor>();
    if (hasShownScreenEffect && PropScreenEffect()) PropScreenEffect()->Hide();
}
