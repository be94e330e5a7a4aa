#include "bosses/c1/C1BossActionMgrComponent.h"

#include "bosses/guns/GunBase.h"
#include "core/config/BattleFieldSize.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <utility>

REGISTER_COMPONENT(C1BossActionMgrComponent) {
    using Self = C1BossActionMgrComponent;
    Field("dashAttackSound", &Self::dashAttackAudio);
    Field("cannonSound", &Self::useCannonAudio);
    Field("provokeSound", &Self::provokeAudio);
    Field("dashChargeSound", &Self::dashChargeAudio);
    Field("punchSound", &Self::punchAudio);
    Field("slashSound", &Self::slashAttackAudio);
    Field("comboStep1", &Self::ComboAtkMovement1);
    Field("comboStep2", &Self::ComboAtkMovement2);
    Field("comboStep3", &Self::ComboAtkMovement3);
    Field("leftGun", &Self::LeftWeaponLauncher);
    Field("rightGun", &Self::RightWeaponLauncher);

    Operation("OnKeyEventFootStepSFX", &Self::OnKeyEventFootStepSFX);
    Operation("OnKeyEventClapSoundEffect", &Self::OnKeyEventClapSoundEffect);
    Operation("OnKeyEventClapAffect", &Self::OnKeyEventClapAffect);
    Operation("OnKeyEventComboAtk1", &Self::OnKeyEventComboAtk1);
    Operation("OnKeyEventComboAtk2", &Self::OnKeyEventComboAtk2);
    Operation("OnKeyEventComboAtk3", &Self::OnKeyEventComboAtk3);
    Operation("OnKeyEventDashStart", &Self::OnKeyEventDashStart);
    Operation("OnKeyEventDashAtk", &Self::OnKeyEventDashAtk);
    Operation("OnKeyEventCannonFire", &Self::OnKeyEventCannonFire);
    Operation("KeyEvent_FistAttack1", &Self::KeyEvent_FistAttack1);
    Operation("KeyEvent_FistAttack2", &Self::KeyEvent_FistAttack2);
    Operation("KeyEvent_FistAttack3", &Self::KeyEvent_FistAttack3);
    Operation("KeyEvent_SlashAttackChargeSound", &Self::KeyEvent_SlashAttackChargeSound);
    Operation("KeyEvent_SlashAttack", &Self::KeyEvent_SlashAttack);
    Operation("KeyEvent_ProvocationSFX", &Self::KeyEvent_ProvocationSFX);
}

void C1BossActionMgrComponent::OnSetIn() {
    ActionManagerBase::OnSetIn();
    DashDistance = 10;
}

void C1BossActionMgrComponent::OnStart() {
    for (const Ref<GunBase>& gun : {LeftWeaponLauncher, RightWeaponLauncher}) {
        if (gun) gun->OnBulletFired.Add(this, &C1BossActionMgrComponent::AimAtPlayer);
    }
}

void C1BossActionMgrComponent::Post(const std::string& sound) { Sound::Post(sound, object); }

void C1BossActionMgrComponent::StrikeForward(const std::string& blow, const ExtraMovementData& step) {
    ActiveAttackObj(blow);
    Ref<UnitBase> robot = MasterUnit();
    auto move = ExtraMovementHandler::New();
    move->LoadData(step).SetDirection(robot->object->Forward()).SetMasterAndRun(robot->ExtraMovementMgr());
}

// --- Missiles

void C1BossActionMgrComponent::OnKeyEventCannonFire() {
    for (const Ref<GunBase>& gun : {LeftWeaponLauncher, RightWeaponLauncher}) {
        if (gun && gun->IsRunning()) gun->StartFire();   // a broken one is switched off
    }
}

void C1BossActionMgrComponent::AimAtPlayer(Ref<BulletBase> missile) {
    if (PlayerManager::instance) missile->SetTarget(PlayerManager::instance->PlayerUnit());
}

// --- The short dash

void C1BossActionMgrComponent::StartDash() {
    constexpr float DashSeconds = 0.6f;
    Ref<UnitBase> robot = MasterUnit();
    StopDash();
    ActiveAttackObj("Dash");
    _dashHandler = ExtraMovementHandler::New();
    _dashHandler->CureveControlType = CureveControlType::ByDistance;
    _dashHandler->SetMoveDistance(DashDistance).SetLastTime(DashSeconds);
    _dashHandler->SetMovementCurve(Curve::Linear(0, 0, 1, 1));
    _dashHandler->SetDirection(Normalized(Flat(robot->object->Forward())));
    _dashHandler->OnRemoveAction = [self = Ref(this)] {
        if (!self) return;
        self->UsedAnimator()->SetBool(AniBossCDashString, false);
        self->DeactiveAttackObj("Dash");
    };
    _dashHandler->SetMasterAndRun(robot->ExtraMovementMgr());
    UsedAnimator()->SetBool(AniBossCDashString, true);
}

void C1BossActionMgrComponent::StopDash() {
    if (auto dash = std::exchange(_dashHandler, nullptr)) dash->Remove();
}

// --- The charge

void C1BossActionMgrComponent::OnKeyEventDashStart() {
    Post(dashAttackAudio);
    StopCharge();
    charge = StartRoutine(Dashing());
}

void C1BossActionMgrComponent::OnKeyEventDashAtk() {
    StopCharge();
    ActiveAttackObj("DashAtk");
}

Routine C1BossActionMgrComponent::Dashing() {
    Ref<SceneObject> robot = MasterUnit()->object;
    const float speed = DashAtkDistance / DashAtkDuration;
    for (float clock = 0; clock < DashAtkDuration; clock += Time::Delta()) {
        robot->SetPosition(
            BattleFieldSize::StepInside(robot->Position(), robot->Forward() * speed * Time::Delta()));
        co_await NextFrame();
    }
}

// --- States

void C1BossActionMgrComponent::OnAnimationEventAffect(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventAffect(stateHash);
    if (stateHash == HashOf("Dash")) StartDash();
}

void C1BossActionMgrComponent::OnAnimationEventRelease(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventRelease(stateHash);
    if (stateHash == HashOf("Dash")) StopDash();
}

void C1BossActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "UseCannon") Post(useCannonAudio);
    if (eventName == "DashCharge") Post(dashChargeAudio);
}
