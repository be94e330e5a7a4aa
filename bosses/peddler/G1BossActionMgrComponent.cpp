#include "bosses/peddler/G1BossActionMgrComponent.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/guns/GunBase.h"
#include "bosses/moves/LaneMark.h"
#include "bosses/moves/UpdateFlyCollider.h"
#include "bosses/peddler/G1BossController.h"
#include "core/time/TimeComponent.h"
#include "engine/Random.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "player/camera/CameraController.h"
#include "units/SummonedUnitBase.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/HitBoxMark.h"
#include "units/movement/ExtraMovementHandler.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <numbers>
#include <utility>

REGISTER_COMPONENT(G1BossActionMgrComponent) {
    using Self = G1BossActionMgrComponent;
    Field("shotGun", &Self::ShotGun);
    Field("spinGun", &Self::SimpleGun);
    Field("wallChecker", &Self::WallHitChecker);
    Field("laserRobot", &Self::LaserUnitPreafab);
    Field("bombRobot", &Self::BoombUnitPrefab);
    Field("cannonRobot", &Self::CannonUnitPrefab);
    Field("robotHolder", &Self::SummonUnitRef);
    Field("landingBlow", &Self::landingBlow);
    Field("trackMark", &Self::trackMark);
    Field("moveSound", &Self::moveAudio);
    Field("chargeSound", &Self::dashChargeAudio);
    Field("dashSound", &Self::dashAudio);
    Field("shotGunSound", &Self::shotGunAudio);
    Field("provokeSound", &Self::provokeAudio);
    Field("wallSound", &Self::hitWallAudio);
    Field("dashDistance", &Self::SuperDashDistance);
    Field("dashTime", &Self::SuperDashLastTime);
    Field("flipTime", &Self::m_BackwardFlipLastTime);
    Field("flipDistance", &Self::m_BackwardFlipBackDistance);
    Field("flipHeight", &Self::m_JumpHeight);
    Field("leapHeight", &Self::m_FlyJumpHeight);
    Field("leapTime", &Self::m_FlyJumpLastTime);
    Field("lapTime", &Self::rotateDashTotalTime);
    Field("lapStartTime", &Self::m_AccelerateTime);
    Field("lapSpeed", &Self::rotateDashSpeed);
    Operation("OnKeyEventClap", &Self::OnKeyEventClap);
    Operation("OnKeyEventShock", &Self::OnKeyEventShock);
    Operation("OnKeyEventShotGunFire", &Self::OnKeyEventShotGunFire);
    Operation("OnKeyEventFlyJumpOnJumping", &Self::OnKeyEventFlyJumpOnJumping);
    Operation("OnKeyEventFlyJumpGroundAttack", &Self::OnKeyEventFlyJumpGroundAttack);
    Operation("OnKeyEventRotateDashWarning", &Self::OnKeyEventRotateDashWarning);
    Operation("OnKeyEventCreateRobot", &Self::OnKeyEventCreateRobot);
    Operation("OnKeyEventThrowRobot", &Self::OnKeyEventThrowRobot);
}

static void RemarkOn(const char* behaviour) {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment(behaviour);
}

void G1BossActionMgrComponent::OnSetIn() {
    ActionManagerBase::OnSetIn();
    boss = MasterUnit()->Get<G1BossController>();
    SuperDashInit();
}

void G1BossActionMgrComponent::SuperDashInit() {
    WallHitChecker->OnTriggerEnterEvent.Add(this, &G1BossActionMgrComponent::OnHitOtherCollider);
    WallHitChecker->object->SetActive(false);
}

void G1BossActionMgrComponent::OnUpdateOthers(float dealtTime) {
    ActionManagerBase::OnUpdateOthers(dealtTime);
    SummonUnitRef->SetRotation(NoRotation);
}

// --- States

void G1BossActionMgrComponent::OnAnimationEventAffect(uint32_t stateHash) {
    if (stateHash == HashOf("SuperDash")) StartSuperDash();
    if (stateHash == HashOf("FastRoteShoot")) SimpleGun->StartFire();
    if (stateHash == HashOf("HitWall")) boss->OnHitWallState(true);
    if (stateHash == HashOf("RotateDash")) StartRotateDash();
}

void G1BossActionMgrComponent::OnAnimationEventRelease(uint32_t stateHash) {
    if (stateHash == HashOf("SuperDash")) EndSuperDash();
    if (stateHash == HashOf("FastRoteShoot")) SimpleGun->StopFire();
    if (stateHash == HashOf("HitWall")) boss->OnHitWallState(false);
    bool holdsRobot = _lastSummonedUnit && _lastSummonedUnit->object->Parent() == SummonUnitRef.Get();
    if (stateHash == HashOf("CreateRobot") && holdsRobot) OnKeyEventThrowRobot();
}

void G1BossActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Move") Sound::Post(moveAudio, object);
    if (eventName == "Dash") Sound::Post(dashAudio, object);
    if (eventName == "ShotGun") Sound::Post(shotGunAudio, object);
    if (eventName == "Provoke") Sound::Post(provokeAudio, object);
    if (eventName == "HitWall") Sound::Post(hitWallAudio, object);
    if (eventName == "DashCharge") {
        Sound::Post(dashChargeAudio, object);
        GetAtkActionController()->FindAtkObjWithName("SuperDash")->Get<HitBoxMark>()->ahead =
            SuperDashDistance;
    }
}

void G1BossActionMgrComponent::OnKeyEventShotGunFire() { ShotGun->StartFire(); }

// --- The dash

void G1BossActionMgrComponent::StartSuperDash() {
    EndSuperDash();
    WallHitChecker->object->SetActive(true);
    ActiveAttackObj("SuperDash");
    boss->agent()->SetEnabled(false);
    UsedAnimator()->SetBool(AniBossGDashString, true);

    _superDashHandler = ExtraMovementHandler::New();
    _superDashHandler->CureveControlType = CureveControlType::ByDistance;
    _superDashHandler->SetMoveDistance(SuperDashDistance)
        .SetLastTime(SuperDashLastTime)
        .SetMovementCurve(Curve::EaseInOut(0, 0, 1, 1))
        .SetDirection(Normalized(Flat(boss->object->Forward())));
    _superDashHandler->OnRemoveAction = [self = Ref(this)] {
        if (self) self->OnSuperDashRemoved();
    };
    _superDashHandler->SetMasterAndRun(MasterUnit()->ExtraMovementMgr());
}

void G1BossActionMgrComponent::EndSuperDash() {
    if (std::shared_ptr<ExtraMovementHandler> dash = _superDashHandler) dash->Remove();
}

void G1BossActionMgrComponent::OnSuperDashRemoved() {
    _superDashHandler = nullptr;
    boss->agent()->SetEnabled(true);
    UsedAnimator()->SetBool(AniBossGDashString, false);
    DeactiveAttackObj("SuperDash");
    WallHitChecker->object->SetActive(false);
}

void G1BossActionMgrComponent::OnHitOtherCollider(Ref<Collider>, Ref<Collider> other) {
    if (other->object->Tag() != "Wall" || !_superDashHandler) return;
    EndSuperDash();
    if (!boss->IsJetBagBreak() && boss->FightState() == BossFightState::Mad) return BackwardFlip();
    UsedAnimator()->SetTrigger("HitWallWhenDashing");
    if (CameraController::instance) CameraController::instance->DoShake(0.3f, 0.2f, 5, false, true, 0.2f);
}

// --- Through the air

void G1BossActionMgrComponent::BackwardFlip() {
    float turnTime = m_BackwardFlipLastTime / 1.2f;
    Vec3 way = -boss->object->Forward() * m_BackwardFlipBackDistance;
    StartRoutine(BackwardFlipRotation(turnTime));
    Tween::MoveBy(boss->object, way, turnTime).Ease(Ease::Linear);
    Jump(m_BackwardFlipLastTime, m_JumpHeight);
}

// A somersault with half a twist, which the boss takes over from the pivot at the end.
Routine G1BossActionMgrComponent::BackwardFlipRotation(float seconds) {
    Ref<SceneObject> pivot = object->Parent();
    float heading = boss->object->Euler().y;
    boss->agent()->SetEnabled(false);
    Tween twist = Tween::RotateBy(pivot, {0, 180, 0}, seconds);
    Tween somersault = Tween::RotateBy(boss->object, {-360, 0, 0}, seconds);
    co_await Seconds(seconds);
    twist.Kill();
    somersault.Kill();
    pivot->SetLocalRotation(NoRotation);
    boss->object->SetEuler({0, heading + 180, 0});
    co_await Seconds(m_BackwardFlipLastTime - seconds);   // in the air the agent would fetch him down at once
    boss->agent()->SetEnabled(true);
}

void G1BossActionMgrComponent::Jump(float totalJumpTime, float targetJumpHeight) {
    float half = totalJumpTime / 2;
    Tween::Sequence()
        .Then(Tween::MoveTo(boss->object, {Unmoved, targetJumpHeight, Unmoved}, half))
        .Then(Tween::MoveTo(boss->object, {Unmoved, boss->Footing().y, Unmoved}, half).Ease(Ease::InQuad));
}

void G1BossActionMgrComponent::OnKeyEventFlyJumpOnJumping() {
    constexpr float Length = 10;
    FlyJump(Length);
    ActiveAttackObj("FlyJump");
    RemarkOn("FlyJump");
}

void G1BossActionMgrComponent::FlyJump(float flyJumpDistance) {
    constexpr float LandingTime = 0.2f;
    m_FlyJumpDistance = flyJumpDistance;
    Vec3 way = boss->object->Forward() * m_FlyJumpDistance;
    Ref<SceneObject> landing = SceneObject::New("Landing");
    landing->SetPosition(boss->Footing() + way);
    landing->Add<TimeComponent>()->groupName = "Boss";
    landing->DestroyAfter(m_FlyJumpLastTime + LandingTime);
    landingBlow->StartUpdate(landing);
    Tween::MoveBy(boss->object, way, m_FlyJumpLastTime);
    Jump(m_FlyJumpLastTime, m_FlyJumpHeight);
}

// --- Laps around the centre

// At least 1: in the very centre he would turn infinitely fast.
float G1BossActionMgrComponent::RotateDashRadius() const { return std::max(Length(boss->Position()), 1.0f); }

// The whole track: which way he takes is not decided yet.
void G1BossActionMgrComponent::OnKeyEventRotateDashWarning() {
    constexpr int Pieces = 18;
    constexpr float Warning = 1.1f, Step = 360.0f / Pieces;
    Vec3 from = Flat(boss->Position());
    for (int piece = 0; piece < Pieces; ++piece) {
        Vec3 to = AngleAxis(Step, Up) * from;
        track.push_back(MarkLane(trackMark, from, to, Warning + rotateDashTotalTime));
        from = to;
    }
}

void G1BossActionMgrComponent::StartRotateDash() { StartRoutine(RotateDashMoving(Random::Range(0, 2) == 0)); }

static const char* LapBlow(bool clockwise) {
    return clockwise ? "RotateDashClockwise" : "RotateDashAntiClockwise";
}

Routine G1BossActionMgrComponent::RotateDashMoving(bool clockwise) {
    constexpr float Damping = 0.1f;
    float sense = clockwise ? 1 : -1, circumference = RotateDashRadius() * 2 * std::numbers::pi_v<float>;
    UsedAnimator()->SetBool("IsRotateDashing", true);
    ActiveAttackObj(LapBlow(clockwise));
    auto canGoOn = [this] { return MasterUnit()->IsAlive() && !boss->IsJetBagBreak(); };
    for (float time = 0; time <= rotateDashTotalTime && canGoOn(); time += Time::Delta()) {
        bool isBraking = time >= rotateDashTotalTime - m_AccelerateTime;
        float share = time <= m_AccelerateTime || isBraking ? Time::Delta() : 1;
        m_CurrentDashSpeed = Lerp(m_CurrentDashSpeed, isBraking ? 0.0f : rotateDashSpeed, share);

        Vec3 before = boss->Position();
        boss->object->RotateAround(Zero, Up * sense,
                                   Time::Delta() * m_CurrentDashSpeed / circumference * 360);
        if (boss->Position() != before) boss->object->SetForward(Flat(boss->Position() - before));
        float lean = -sense * SignedAngle(object->Forward(), boss->agent()->Velocity(), object->Up());
        UsedAnimator()->SetFloat("ForwardAngle", lean, Damping, Time::Delta());
        co_await NextFrame();
    }
    StopRotateDash(clockwise);
}

void G1BossActionMgrComponent::StopRotateDash(bool clockwise) {
    UsedAnimator()->SetBool("IsRotateDashing", false);
    DeactiveAttackObj(LapBlow(clockwise));
    for (const Ref<SceneObject>& mark : std::exchange(track, {})) {
        if (mark) mark->Destroy();
    }
}

// --- Robots

Ref<SceneObject> G1BossActionMgrComponent::RobotOf(G1BossSummonUnitType type) const {
    switch (type) {
        case G1BossSummonUnitType::LaserRobot: return LaserUnitPreafab;
        case G1BossSummonUnitType::BoombRobot: return BoombUnitPrefab;
        case G1BossSummonUnitType::CannonRobot: return CannonUnitPrefab;
    }
    return nullptr;
}

void G1BossActionMgrComponent::StartCreateRobot(G1BossSummonUnitType unitType) {
    constexpr int TooMany = 8;
    Ref<SceneObject> original = RobotOf(unitType);
    if (!original || MasterUnit()->IsDead()) return;   // struck down while he unpacked
    _lastSummonedUnit = SummonManager::SummonUnit(MasterUnit(), original, SummonUnitRef->Position());
    if (++allRobotUnitCount >= TooMany) RemarkOn("TooManyRobots");
    _lastSummonedUnit->object->SetParent(SummonUnitRef);
    _lastSummonedUnit->Rigidbody()->isKinematic = true;
}

void G1BossActionMgrComponent::OnKeyEventThrowRobot() {
    if (!_lastSummonedUnit) return;
    Sound::Post("Play_BOSSG_Throw", object);
    _lastSummonedUnit->object->SetParent(nullptr);
    _lastSummonedUnit->object->SetRotation(NoRotation);
    _lastSummonedUnit->Rigidbody()->isKinematic = false;
    Vec3 direction = Normalized(Up + object->Forward() + object->Right() * Random::Range(-0.5f, 0.5f));
    _lastSummonedUnit->HitFly(direction * static_cast<float>(Random::Range(10, 20)));
}
