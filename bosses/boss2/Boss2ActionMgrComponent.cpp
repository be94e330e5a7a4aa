#include "bosses/boss2/Boss2ActionMgrComponent.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/boss2/Boss2Controller.h"
#include "bosses/boss2/DetectTougue.h"
#include "bosses/guns/GunBase.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/sound/Sound.h"
#include "units/bullets/BulletBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/HitBoxMark.h"
#include "units/movement/ExtraMovementHandler.h"
#include "units/movement/ExtraMovementMgrComponent.h"
#include "units/movement/ParabolaMovementUtil.h"

namespace {

void Replay(Ref<SceneObject> effect) {
    if (effect) EngineExtendAPI::ReActive(effect);
}
void SwitchOff(Ref<SceneObject> effect) {
    if (effect) effect->SetActive(false);
}
void CommentOn(const std::string& move) {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment(move);
}

}   // namespace

REGISTER_COMPONENT(Boss2ActionMgrComponent) {
    using Self = Boss2ActionMgrComponent;
    Field("biteStartFX", &Self::biteStartFX);
    Field("biteFX", &Self::biteFX);
    Field("biteEndFX", &Self::biteEndFX);
    Field("clawFX", &Self::clawFX);
    Field("TailAtkBackFx", &Self::TailAtkBackFx);
    Field("TailAtkFrontFx", &Self::TailAtkFrontFx);
    Field("TailFx", &Self::TailFx);
    Field("TongueStillFx", &Self::TongueStillFx);
    Field("TonguePrepareFx", &Self::TonguePrepareFx);
    Field("RedWalkFx", &Self::RedWalkFx);
    Field("fireBallChargeFX", &Self::fireBallChargeFX);
    Field("FireFx", &Self::FireFx);
    Field("rollStartFX", &Self::rollStartFX);
    Field("rollFX", &Self::rollFX);
    Field("tailAtkFrontStart", &Self::tailAtkFrontStart);
    Field("tailAtkFrontMid", &Self::tailAtkFrontMid);
    Field("tailAtkFrontEnd", &Self::tailAtkFrontEnd);
    Field("tailAudio", &Self::tailAudio);
    Field("tongueAudio", &Self::tongueAudio);
    Field("rollAudio", &Self::rollAudio);
    Field("provokeAudio", &Self::provokeAudio);
    Field("biteStartAudio", &Self::biteStartAudio);
    Field("biteJumpAudio", &Self::biteJumpAudio);
    Field("fireBreathAudio", &Self::fireBreathAudio);
    Field("FireBallGun", &Self::FireBallGun);
    Field("ToxinGun", &Self::ToxinGun);
    Field("mouth", &Self::mouth);
    Field("rollDashCurve", &Self::rollDashCurve);
    Operation("OnKeyEventRollEndSFX", &Self::OnKeyEventRollEndSFX);
    Operation("OnKeyEventClawAtk", &Self::OnKeyEventClawAtk);
    Operation("OnKeyEventTailAtkBackStartFx", &Self::OnKeyEventTailAtkBackStartFx);
    Operation("OnKeyEventTailAtkFrontStartFx", &Self::OnKeyEventTailAtkFrontStartFx);
    Operation("OnKeyEvenTongueStartFx", &Self::OnKeyEvenTongueStartFx);
    Operation("OnKeyEventTailAtkBackWithShootRock", &Self::OnKeyEventTailAtkBackWithShootRock);
    Operation("OnKeyEventPreyTongueSFX", &Self::OnKeyEventPreyTongueSFX);
    Operation("OnKeyEventPreyAtk", &Self::OnKeyEventPreyAtk);
    Operation("OnKeyEventToxin", &Self::OnKeyEventToxin);
    Operation("OnKeyEventRollJumpSFX", &Self::OnKeyEventRollJumpSFX);
    Operation("OnKeyEventSpinUp", &Self::OnKeyEventSpinUp);
    Operation("OnKeyEventRollSFX", &Self::OnKeyEventRollSFX);
    Operation("OnKeyEvenrRedWalk", &Self::OnKeyEvenrRedWalk);
    Operation("OnKeyEventTailAtkBack", &Self::OnKeyEventTailAtkBack);
    Operation("OnKeyEventBrownTailAtkFront", &Self::OnKeyEventBrownTailAtkFront);
    Operation("OnKeyEventGreenTailAtkFront", &Self::OnKeyEventGreenTailAtkFront);
    Operation("OnKeyEventRedTailAtkFront", &Self::OnKeyEventRedTailAtkFront);
    Operation("OnKeyEventFire", &Self::OnKeyEventFire);
    Operation("OnKeyEventFiring", &Self::OnKeyEventFiring);
    Operation("OnKeyEventFireBall", &Self::OnKeyEventFireBall);
    Operation("OnKeyEventToxinSFX1", &Self::OnKeyEventToxinSFX1);
    Operation("OnKeyEventToxinSFX2", &Self::OnKeyEventToxinSFX2);
    Operation("OnKeyEventToxinSFX3", &Self::OnKeyEventToxinSFX3);
    Operation("OnKeyEventFastDashWithFireEffect", &Self::OnKeyEventFastDashWithFireEffect);
}

void Boss2ActionMgrComponent::OnSetIn() {
    ActionManagerBase::OnSetIn();
    m_BossController = MasterUnit()->Get<Boss2Controller>();
    tongue = object->GetBelow<DetectTougue>(Which::All);
    FireBallGun->SetMasterUnit(MasterUnit());
    ToxinGun->SetMasterUnit(MasterUnit());
    ToxinGun->OnBulletFired.Add(this, &Boss2ActionMgrComponent::LobToxin);
    RollInit();
}

void Boss2ActionMgrComponent::RollInit() {
    if (Ref<AtkHelperObj> blow = GetAtkActionController()->FindAtkObjWithName("RollDash")) {
        rollHitListener =
            blow->OnAtkHelperObjDamageTargetEvent.Add(this, &Boss2ActionMgrComponent::ForceStopRoll);
    }
}

void Boss2ActionMgrComponent::BreakOff() {
    if (roll) roll->Remove();
    if (pounce) pounce->Remove();
    SwitchOff(FireFx);
    DeactiveTongueDetection();
    if (tongue->getPreyed) tongue->ReleasePlayer();
}

void Boss2ActionMgrComponent::Post(const std::string& sound) { Sound::Post(sound, object); }

void Boss2ActionMgrComponent::After(float seconds, std::function<void()> action) {
    StartRoutine(CommonUtil::DelayDoAction(seconds, std::move(action)));
}

void Boss2ActionMgrComponent::ShowFor(Ref<SceneObject> effect, float seconds) {
    Replay(effect);
    After(seconds, [effect] { SwitchOff(effect); });
}

// --- Simple key events

void Boss2ActionMgrComponent::OnKeyEventRollJumpSFX() { Post("Play_BOSSF_Roll_Jump"); }
void Boss2ActionMgrComponent::OnKeyEventSpinUp() { ActiveAttackObj("Roll"); }
void Boss2ActionMgrComponent::OnKeyEventRollSFX() { Post(rollAudio); }
void Boss2ActionMgrComponent::OnKeyEventTailAtkBack() { ActiveAttackObj("TailAtkBack"); }
void Boss2ActionMgrComponent::OnKeyEventBrownTailAtkFront() { SweepTail("Brown"); }
void Boss2ActionMgrComponent::OnKeyEventGreenTailAtkFront() { SweepTail("Green"); }
void Boss2ActionMgrComponent::OnKeyEventRedTailAtkFront() { SweepTail("Red"); }
void Boss2ActionMgrComponent::OnKeyEventFire() { ActiveAttackObj("Fire"); }
void Boss2ActionMgrComponent::OnKeyEventFiring() { CommentOn("FireBreath"); }
void Boss2ActionMgrComponent::OnKeyEventFireBall() { FireBallGun->StartFire(); }
void Boss2ActionMgrComponent::OnKeyEventToxinSFX1() { Post("Play_BOSSF_FireToxin1"); }
void Boss2ActionMgrComponent::OnKeyEventToxinSFX2() { Post("Play_BOSSF_FireToxin2"); }
void Boss2ActionMgrComponent::OnKeyEventToxinSFX3() { Post("Play_BOSSF_FireToxin3"); }
void Boss2ActionMgrComponent::OnKeyEventFastDashWithFireEffect() {}

// The next step comes before the dust has settled.
void Boss2ActionMgrComponent::OnKeyEvenrRedWalk() {
    constexpr float DustTime = 1.34f;
    RedWalkFx->SetActive(true);
    StopRoutine("SettleDust");
    StartRoutine(CommonUtil::DelayDoAction(DustTime, [this] { SwitchOff(RedWalkFx); }), "SettleDust");
}

// --- States

void Boss2ActionMgrComponent::OnAnimationEventAffect(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventAffect(stateHash);
    if (stateHash == HashOf("RollRush")) StartRoll();
    if (stateHash == HashOf("RollRush_Charge")) Replay(rollStartFX);
    if (stateHash == HashOf("DashCharge")) {
        Replay(biteStartFX);
        GetAtkActionController()->FindAtkObjWithName("DashJump")->Get<HitBoxMark>()->ahead = PounceLength();
    }
    if (stateHash == HashOf("DashJump")) DashJump();
    if (stateHash == HashOf("DashEnd")) Replay(biteEndFX);
    if (stateHash == HashOf("Fire")) Replay(FireFx);
}

void Boss2ActionMgrComponent::OnAnimationEventRelease(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventRelease(stateHash);
    if (stateHash != HashOf("RollRush")) return;
    if (roll) roll->Remove();
    RollRushEnd();
}

void Boss2ActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    constexpr float PacePerLevel = 0.15f;
    ActionManagerBase::OnStateEnterEvent(eventName);
    if (eventName == "BiteStart") Post(biteStartAudio);
    if (eventName == "Provoke") Post(provokeAudio);
    if (eventName == "BiteJump") Post(biteJumpAudio);
    if (eventName == "FireBreath") Post(fireBreathAudio);
    if (eventName == "FireBall") Replay(fireBallChargeFX);
    if (eventName == "PreyFail") DeactiveTongueDetection();
    if (eventName == "WalkStart")
        UsedAnimator()->SetFloat("WalkPace", 1 + PacePerLevel * (m_BossController->StatusLevel() - 1));
}

void Boss2ActionMgrComponent::OnStateExitEvent(const std::string& eventName) {
    ActionManagerBase::OnStateExitEvent(eventName);
    if (eventName == "PreyFail") PreyFail();
    if (eventName == "PreySuccess") PreyAtkEnd();
}

// --- Claw and tail

void Boss2ActionMgrComponent::OnKeyEventClawAtk() {
    ActiveAttackObj("ClawAtk");
    Replay(clawFX);
}

void Boss2ActionMgrComponent::OnKeyEventTailAtkBackStartFx() {
    ShowFor(TailAtkBackFx, 2);
    ShowFor(TailFx, 2);
}

void Boss2ActionMgrComponent::OnKeyEventTailAtkFrontStartFx() {
    ShowFor(TailAtkFrontFx, 3);
    After(3, [this] { SwitchOff(TailFx); });
}

void Boss2ActionMgrComponent::OnKeyEventTailAtkBackWithShootRock() {
    ActiveAttackObj("TailAtkBackWithRock");
    m_BossController->ThrowRock();
}

void Boss2ActionMgrComponent::SweepTail(const std::string& colour) {
    auto phase = [this, colour](Ref<SceneObject> over, Ref<SceneObject> next, const char* name) {
        SwitchOff(over);
        // The club may have been struck off while the tail was on its way.
        Ref<AtkHelperObj> blow = GetAtkActionController()->FindAtkObjWithName(colour + name);
        if (MasterUnit()->IsDead() || !blow->object->IsActive()) return;
        Replay(next);
        ActiveAttackObj(colour + name);
    };
    Post(tailAudio);
    phase(tailAtkFrontEnd, tailAtkFrontStart, "TailAtkFront");
    After(0.1f, [this, phase] { phase(tailAtkFrontStart, tailAtkFrontMid, "TailAtkFrontMid"); });
    After(0.2f, [this, phase] { phase(tailAtkFrontMid, tailAtkFrontEnd, "TailAtkFrontEnd"); });
}

// --- Tongue and toxin

void Boss2ActionMgrComponent::OnKeyEvenTongueStartFx() {
    ShowFor(TongueStillFx, 2);
    ShowFor(TonguePrepareFx, 2);
}

void Boss2ActionMgrComponent::OnKeyEventPreyTongueSFX() {
    tongue->StartPrey();
    Post(tongueAudio);
}

void Boss2ActionMgrComponent::OnKeyEventPreyAtk() {
    ActiveAttackObj("PreyAtk");
    if (tongue->getPreyed) tongue->ReleasePlayer();
}

void Boss2ActionMgrComponent::DeactiveTongueDetection() { tongue->startPrey = false; }

void Boss2ActionMgrComponent::PreyAtkEnd() {
    DeactiveTongueDetection();
    preyStatus = PreyStatus::Finished;
}

void Boss2ActionMgrComponent::OnKeyEventToxin() {
    constexpr float Beyond = 1.5f, Least = 6;
    if (Ref<UnitBase> target = m_BossController->TargetEnemy) {
        ToxinDistance = std::max(Distance(target->Position(), mouth->Position()) + Beyond, Least);
    }
    ToxinGun->StartFire();
}

void Boss2ActionMgrComponent::LobToxin(Ref<BulletBase> bullet) {
    Vec3 landing = mouth->Position() - Normalized(Flat(mouth->Forward())) * ToxinDistance;
    landing.y = 0.6f;
    ParabolaMovementUtil::MoveByTime(bullet->object, bullet->Position(), landing, ToxinDistance / speed,
                                     false);
}

// --- Roll and pounce

// While it dashes its body moves it, not its agent.
void Boss2ActionMgrComponent::SetDashing(bool isDashing) {
    m_BossController->agent()->SetEnabled(!isDashing);
    m_BossController->Get<Body>()->isKinematic = !isDashing;
    UsedAnimator()->SetBool(AniBossFDashString, isDashing);
}

void Boss2ActionMgrComponent::StartRoll() {
    constexpr float HarmlessTime = 0.25f;
    if (roll) roll->Remove();
    CommentOn("Roll");
    Replay(rollFX);
    isRollEnd = false;
    After(HarmlessTime, [this] {
        if (!isRollEnd) ActiveAttackObj("RollDash");
    });
    m_BossController->Get<BoxCollider>()->SetEnabled(false);
    SetDashing(true);
    steerTimer = 0;
    roll = ExtraMovementHandler::New();
    roll->SetSpeed(rollSpeed)
        .SetLastTime(RollRushLastTime)
        .SetMovementCurve(rollDashCurve)
        .SetDirection(Zero);
    roll->OnUpdateAction = [self = Ref(this)] {
        if (self) self->SteerRoll();
    };
    roll->OnRemoveAction = [self = Ref(this)] {
        if (!self) return;
        self->SetDashing(false);
        self->RollRushEnd();
    };
    roll->SetMasterAndRun(MasterUnit()->ExtraMovementMgr());
}

// Ever more sharply for a second, then anew: that is when it can be sidestepped.
void Boss2ActionMgrComponent::SteerRoll() {
    constexpr float Sharpness = 0.15f;
    steerTimer += Time::UnscaledStep();
    if (steerTimer >= 1) steerTimer = 0;
    Ref<UnitBase> target = m_BossController->TargetEnemy;
    if (!target) return;
    Ref<SceneObject> boss = m_BossController->object;
    Quat toTarget = LookRotation(Flat(target->Position() - boss->Position()));
    boss->SetRotation(Slerp(boss->Rotation(), toTarget, steerTimer * Sharpness));
}

void Boss2ActionMgrComponent::RollRushEnd() {
    DeactiveAttackObj("RollDash");
    isRollEnd = true;
    m_BossController->Get<BoxCollider>()->SetEnabled(true);
    SwitchOff(rollFX);
}

void Boss2ActionMgrComponent::ForceStopRoll(Ref<UnitBase>, Vec3) {
    if (roll) CommonUtil::DelaySecondDoAction(0.5f, [movement = roll] { movement->Remove(); });
}

void Boss2ActionMgrComponent::RollRelease() {
    Ref<AtkHelperObj> blow = GetAtkActionController()->FindAtkObjWithName("RollDash");
    if (blow) blow->OnAtkHelperObjDamageTargetEvent.Remove(rollHitListener);
}

void Boss2ActionMgrComponent::OnKeyEventRollEndSFX() {
    Post("Play_BOSSF_Roll_End");
    Sound::Stop(rollAudio, object, 250);
}

float Boss2ActionMgrComponent::PounceLength() const {
    constexpr float Lengths[] = {8, 6.5f, 5};
    return Lengths[m_BossController->StatusLevel() - 1];
}

void Boss2ActionMgrComponent::DashJump() {
    constexpr float Seconds = 0.4f;
    Replay(biteFX);
    ActiveAttackObj("DashJump");
    SetDashing(true);
    pounce = ExtraMovementHandler::New();
    pounce->CureveControlType = CureveControlType::ByDistance;
    pounce->SetMoveDistance(PounceLength())
        .SetLastTime(Seconds)
        .SetDirection(Normalized(Flat(m_BossController->object->Forward())))
        .SetMovementCurve(Curve::Linear(0, 0, 1, 1));
    pounce->OnRemoveAction = [self = Ref(this)] {
        if (!self) return;
        self->SetDashing(false);
        self->DeactiveAttackObj("DashJump");
    };
    pounce->SetMasterAndRun(MasterUnit()->ExtraMovementMgr());
}
