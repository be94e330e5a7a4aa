// How a unit comes back to life: by the player's first-aid kit, by a rebirth that it waits for, or plainly.
#include "units/UnitBase.h"

#include "battle/BattleManager.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/UnpausedTime.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/services/Service.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "online/UmengManager.h"
#include "player/effects/EffectFactory.h"
#include "player/effects/PostEffectManager.h"
#include "swordcasting/BackpackData.h"
#include "ui/battlehud/CountDownPanel.h"
#include "ui/framework/UIManager.h"
#include "units/actions/ActionManagerBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <cmath>

bool UnitBase::MayBeRevivedByKit() const {
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    Ref<BattleManager> battle = BattleManager::instance;
    return scene && scene->IsBattleScene() && battle && battle->CheckShouldShowFirstAidKitPanel();
}

// A show has no boss who could be alive.
static bool IsBattleWon() {
    Ref<BattleManager> battle = BattleManager::instance;
    return battle && battle->hasEnd && battle->IsAllBossDead() &&
           !BattleManager::TempResourceManager().isMatchLose;
}

static bool IsBattleLost() {
    Ref<BattleManager> battle = BattleManager::instance;
    return battle && battle->hasEnd && BattleManager::TempResourceManager().isMatchLose;
}

// The last blow may still land while the player lies under the offer. The end of the battle then closes the
// dialog, and the winner gets up.
void UnitBase::OfferFirstAid() {
    PostEffectManager::SetGrayscaleEnabled(true);
    SetAnimatorBool(Ani_DeadBoolConditionString, true);
    // In the air he comes down first, and the end of the movement holds him. Who has just taken off, or is
    // carried a little above the ground, still counts as standing on it.
    constexpr float Rest = 0.1f;   // units a second
    Ref<Body> rigidbody = Rigidbody();
    if (rigidbody && IsOnGround() && std::abs(rigidbody->velocity.y) < Rest) rigidbody->isKinematic = true;

    Ref<UnitBase> self = this;
    auto revive = [self] { self->UseItemToRevive(); };
    auto die = [self] {
        if (!IsBattleWon()) self->ContinueDeadAction(true);
    };
    auto riseAsWinner = [self] {
        if (!self || !IsBattleWon()) return;
        PostEffectManager::SetPlayerRevive();
        self->RiseAgain();
    };
    Question question = {.title = "ConfirmPanel.FirstAidKit.Title",
                         .content = "ConfirmPanel.FirstAidKit.Desc",
                         .onCancel = die,
                         .onHidden = riseAsWinner,
                         .confirm = "ConfirmPanel.FirstAidKit.Confirm",
                         .cancel = "ConfirmPanel.FirstAidKit.Cancel",
                         .mustBeRead = true};
    const BackpackItemInfo* kits = BackpackData::Instance().Find(BackpackData::FIRST_AID_KIT_ID);
    if (kits && kits->count > 0) {
        question.onConfirm = [revive] {
            if (IsBattleWon() || IsBattleLost()) return;   // a winner gets up without one, a loser not at all
            BackpackData::Instance().Remove({.itemId = BackpackData::FIRST_AID_KIT_ID}, 1);
            revive();
        };
        Ref<ConfirmPanel> panel = ConfirmPanel::Ask(question);
        if (!panel) return die();
        panel->SetShowIconAndCount(kits->count);
        return;
    }
    constexpr int SecondsToChoose = 10;
    question.content = "ConfirmPanel.WatchAd.Revive.Desc";
    Ref<ConfirmWatchAdPanel> panel = ConfirmWatchAdPanel::Offer(AdVideoType::Revive, revive, question);
    if (!panel) return die();
    panel->SetCountDown(SecondsToChoose).SetShowIconAndCount(0);
}

void UnitBase::UseItemToRevive() {
    constexpr int SecondsToRise = 3;
    BattleManager::hasUsedFirstAidKitItem = true;
    PostEffectManager::SetPlayerRevive();
    UmengManager::SendEventBattle(UmengManager::EventBattleType::Revive, BattleManager::currentChallengeId);
    Ref<UnitBase> self = this;
    Ref<CountDownPanel> panel = UIManager::Instance()->ShowUIForm<CountDownPanel>();
    if (!panel) return RiseAgain();
    panel->SetCountDown(SecondsToRise).SetEndAction([self] { self->RiseAgain(); });
}

void UnitBase::RiseAgain() {
    constexpr float SafeTime = 3;   // real seconds
    // A storm may have carried off his sword meanwhile.
    if (IsAlive() || IsBattleLost()) return;
    if (Ref<Body> rigidbody = Rigidbody()) rigidbody->isKinematic = false;
    WaitReBirthState.SetState(true);
    ReBirthOnWaitBirth(1);
    if (Ref<EffectBase> flash = EffectFactory::CreateEffect("Weapon02_End")) {
        flash->SetToTarget(AttachPoints.Chest, false).SetParent(object);
    }
    if (Ref<EffectBase> aura = EffectFactory::CreateEffect("HpUp")) aura->SetToTarget(object, true);
    InvincibleState.SetState(true);
    Ref<UnitBase> self = this;
    Timers::AfterUnpaused(
        SafeTime, [self] { self->InvincibleState.SetState(false); }, self);
}

void UnitBase::ReBirthOnWaitBirth(float hpPercent) {
    if (!WaitReBirthState.IsActive() || IsAlive()) return;
    WaitReBirthState.SetState(false);
    Revive(hpPercent);
}

void UnitBase::Revive(float hpPercent) {
    if (!m_HasDead) return;
    // While it still counts as dead, or it would die of this.
    if (IsPlayerUnit()) SetHpCurrent(0);
    m_HasDead = SelfKilled = false;
    CancelCalls("DeadOver");
    ExtraMovementMgr()->ClearMovementHandlers();   // what pushed it then
    statusBase.SetMpPercent(1);
    if (IsPlayerUnit()) {
        Heal(hpPercent, true);
    } else {
        SetHpPercent(hpPercent);
    }
    if (Ref<::Animator> own = Animator()) {
        constexpr float Blend = 0.15f;
        own->SetBool(Ani_DeadBoolConditionString, false);
        // Of the blow that killed it.
        own->ResetTrigger(AniHitFlyTrigger);
        own->ResetTrigger(ActionManagerBase::HitStateConditionString);
        if (Ref<ActionManagerBase> actions = ActionManager()) actions->ForgetOrders();
        own->CrossFade(Ani_DefaultStateName, Blend);
    }
    OnReBirthAction();
}
