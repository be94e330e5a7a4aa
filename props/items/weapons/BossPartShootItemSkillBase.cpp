#include "props/items/weapons/BossPartShootItemSkillBase.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "battle/TimeInFight.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Scenes.h"
#include "engine/UnpausedTime.h"
#include "player/camera/CameraController.h"
#include "player/camera/TargetGroupSet.h"
#include "player/effects/PostEffectManager.h"
#include "player/input/PlayerInputManager.h"
#include "skills/units/GunItemSkillUnitBase.h"
#include "ui/battlehud/QtePanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(BossPartShootItemSkillBase) {}

static constexpr float Slow = 0.2f, SlowTimeFade = 0.2f;   // the latter in seconds
static constexpr int AimingCloseUp = 2;

BossPartShootItemSkillBase::BossPartShootItemSkillBase() {
    SkillCd = 1;
    ActiveConditionType.PermitActiveInSlience = true;
    IsTempRewardSkill = useUnscaledTime = true;
    SetTimes(AimingTime, Endless, 0.5f);
}

void BossPartShootItemSkillBase::FireWithoutAiming() {
    IsAutoConfirmFire = true;
    IsUseTimeSlowEffect = false;
}

void BossPartShootItemSkillBase::OnInit() {
    BossPartItemSkillBase::OnInit();
    if (HelperUnit) HelperUnit->OnWorkEndAction.Add(this, &BossPartShootItemSkillBase::OnHelperUnitWorkEnd);
}

Ref<GunItemSkillUnitBase> BossPartShootItemSkillBase::GunItemSkillUnit() const {
    return HelperUnit ? HelperUnit->Get<GunItemSkillUnitBase>() : nullptr;
}

// --- Aiming

void BossPartShootItemSkillBase::OnStarting() {
    BossPartItemSkillBase::OnStarting();
    HelperUnit->Show();
    HoldStill();
    if (IsUseTimeSlowEffect) SlowTime();
    m_PlayerAnimator->ResetTrigger(AnimatorItemSkillFire);
    m_PlayerAnimator->ResetTrigger(AnimatorItemSkillFireEnd);
    RaiseAnimatorBool(AnimatorItemSkill);
    m_PlayerAnimator->Play(GetHoldAnimationStateName(), ItemSkillAnimatorLayer);
    if (!IsAutoConfirmFire) OpenAiming();
    Show(&PlayerWeaponHelper::useBossItemFx);
    FaceNearestBoss();
}

void BossPartShootItemSkillBase::HoldStill() {
    UnitBase& player = *MasterUnit();
    Raise(player.ForbidCastSkillWhileSilenceState);
    Raise(player.ForbidMoveOrderState);
    Raise(player.ForbidPlayerTurnOrder);
    Raise(player.ForbidDashOrderState);
    Raise(player.InvincibleState);
}

void BossPartShootItemSkillBase::SlowTime() {
    isTimeSlow = true;
    Time::SetScale(Slow);
    EngineExtendAPI::AddChangeTimeScaleExcept(TimeManager::instance, "Player",
                                              TimeScaleKeyConfig::PROP_START_SHOOT, Slow, true, SlowTimeFade);
    if (useScreenEffect) PostEffectManager::FadeInBulletTime(SlowTimeFade);
    AtEnd([this] { EndSlowTime(); });
}

void BossPartShootItemSkillBase::EndSlowTime() {
    if (!std::exchange(isTimeSlow, false)) return;
    Time::SetScale(1);
    EngineExtendAPI::RemoveChangeTimeScaleExcept(TimeManager::instance, "Player",
                                                 TimeScaleKeyConfig::PROP_START_SHOOT, true, SlowTimeFade);
    if (useScreenEffect) PostEffectManager::FadeOutBulletTime(SlowTimeFade);
}

void BossPartShootItemSkillBase::OpenAiming() {
    Ref<TargetGroupSet> group = Scenes::Find<TargetGroupSet>();
    if (CameraController::instance && group)
        CameraController::instance->ZoomInCameraShortTime(AimingCloseUp, group->object, Endless);
    m_QtePanel = UIManager::Instance()->ShowUIForm<QtePanel>();
    m_QtePanel->ResetTime();
    AtEnd([this] { CloseAiming(); });
}

void BossPartShootItemSkillBase::CloseAiming() {
    if (!std::exchange(m_QtePanel, nullptr)) return;
    // Only this one: the picture may be at a boss who has just fallen.
    if (CameraController::instance) CameraController::instance->EndCloseUp(AimingCloseUp);
    UIManager::Instance()->CloseUIForm<QtePanel>();
}

void BossPartShootItemSkillBase::FaceNearestBoss() {
    if (!BattleManager::instance) return;
    auto distanceTo = [this](const Ref<UnitBase>& boss) {
        return Distance(boss->Position(), MasterUnit()->Position());
    };
    for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
        if (!boss || !boss->IsAlive()) continue;
        if (!nearestBoss || distanceTo(boss) < distanceTo(nearestBoss)) nearestBoss = boss;
    }
    if (!nearestBoss) return;
    m_CurrentAimTarget =
        nearestBoss->AttachPoints.head ? nearestBoss->AttachPoints.head : nearestBoss->AttachPoints.Chest;
    MasterUnit()->FacePosition(m_CurrentAimTarget->Position());
}

void BossPartShootItemSkillBase::OnPrepareUpdate(float, float timer) {
    if (m_QtePanel) m_QtePanel->UpdateQteTimeBar(timer / SkillStartLastTime);
}

void BossPartShootItemSkillBase::OnUpdate() {
    constexpr float LatestShare = 0.95f, Earliest = 0.2f;   // the press that began it is no order to fire
    if (isTimeSlow) TimeInFight::KeepSlow(Slow);
    if (State != SkillRunningState::Starting) return;
    bool isOrdered = !IsAutoConfirmFire && aimedTime > Earliest &&
                     (PlayerInputManager::GetButtonDown(InputConsts::Attack) ||
                      PlayerInputManager::GetButtonDown(InputConsts::Prop));
    if (isOrdered || aimedTime >= LatestShare * SkillStartLastTime) SkipParperSkillState();
    aimedTime += Time::UnpausedDelta();
}

// --- Firing

void BossPartShootItemSkillBase::OnStartEffect() {
    BossPartItemSkillBase::OnStartEffect();
    CloseAiming();
    m_PlayerAnimator->SetTrigger(AnimatorItemSkillFire);
    if (HelperUnitSelfControlBeforeStart) return;
    _fired = true;
    OnHelperUnitFire();
}

void BossPartShootItemSkillBase::TellTheDesk() const {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnPlayerUseBossItemComment(CommentaryPropName);
}

void BossPartShootItemSkillBase::OnHelperUnitWorkEnd() {
    constexpr float StillHeld = 0.5f;
    SkipAffectSkillState();
    HelperUnit->Hide(StillHeld);
}

void BossPartShootItemSkillBase::OnEndding() {
    PlayerWeaponHelper()->useBossItemFx->SetActive(false);
    if (!HelperUnitSelfControlBeforeStart) return;
    _fired = true;
    HelperUnit->StartWork();
}
