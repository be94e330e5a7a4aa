#include "bosses/peddler/G1BossController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "bosses/peddler/G1BossActionMgrComponent.h"
#include "engine/Timers.h"
#include "engine/navigation/Agent.h"

REGISTER_ENUM(G1BossSummonUnitType) {
    Member("LaserRobot", G1BossSummonUnitType::LaserRobot);
    Member("BoombRobot", G1BossSummonUnitType::BoombRobot);
    Member("CannonRobot", G1BossSummonUnitType::CannonRobot);
}
REGISTER_COMPONENT(G1BossController) {
    using Self = G1BossController;
    Field("shotGun", &Self::ShotGun);
    Field("jetBag", &Self::JetBag);
    Property("RobotCount", [](Self& self) { return self.SelfActionMgr()->allRobotUnitCount; });
    Property("DistanceToCentre", [](Self& self) { return Length(Flat(self.Position())); });
    Operation("IsShotGunBreak", &Self::IsShotGunBreak);
    Operation("IsJetBagBreak", &Self::IsJetBagBreak);
    Operation("IsHitWallStuning", &Self::IsHitWallStuning);
    Operation("OnHitWallState", &Self::OnHitWallState);
    Operation("UseShotGun", &Self::UseShotGun);
    Operation("UseFastRoteShoot", &Self::UseFastRoteShoot);
    Operation("UseClap", &Self::UseClap);
    Operation("UseSuperDash", &Self::UseSuperDash);
    Operation("UseSuperDashAndControl", &Self::UseSuperDashAndControl);
    Operation("FlyJump", &Self::FlyJump);
    Operation("RotateDash", &Self::RotateDash);
    Operation("BackwardFlip", &Self::BackwardFlip);
    Operation("GetIntoMadState", &Self::GetIntoMadState);
    Operation("CreateLaserRobot", &Self::CreateLaserRobot);
    Operation("CreateBoomRobot", &Self::CreateBoomRobot);
    Operation("CreateCannonRobot", &Self::CreateCannonRobot);
    Operation("UseCreateRobot", &Self::UseCreateRobot);
    Operation("UseCreateRobotOnMove", &Self::UseCreateRobotOnMove);
}

void G1BossController::OnCreate() {
    BossControllerBase::OnCreate();
    agent()->turns = true;
}

Ref<G1BossActionMgrComponent> G1BossController::SelfActionMgr() const {
    return bossUnit->ActionManager()->Get<G1BossActionMgrComponent>();
}

bool G1BossController::IsShotGunBreak() const { return !ShotGun || ShotGun->IsDead(); }
bool G1BossController::IsJetBagBreak() const { return !JetBag || JetBag->IsDead(); }

void G1BossController::UseSuperDashAndControl(float distance, float time) {
    SelfActionMgr()->SuperDashDistance = distance;
    SelfActionMgr()->SuperDashLastTime = time;
    UseSuperDash();
}

void G1BossController::BackwardFlip() { SelfActionMgr()->BackwardFlip(); }

void G1BossController::CreateRobot(G1BossSummonUnitType type, bool isMove) {
    SetAnimatorTrigger("CreateRobot");
    BaseAnimator->SetFloat("CreateOnMove", isMove ? 1 : 0);
    SelfActionMgr()->SetNextRobotType(type);
}

void G1BossController::GetIntoMadState() {
    constexpr float LongRage = 20;   // seconds
    SetAnimatorTrigger("GetMad");
    SetFightState(BossFightState::Mad);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
    auto remark = [this] {
        auto desk = CommentaryDeskControl::Current();
        if (desk && bossUnit->IsAlive()) desk->OnBossSpecialBehaviourComment("Rampage_20s");
    };
    Timers::After(LongRage, remark, this);
}

void G1BossController::SetFightState(BossFightState state) {
    BossControllerBase::SetFightState(state);
    BaseAnimator->SetFloat("FightState", static_cast<float>(state));
}

// He leans into his curves.
void G1BossController::OnUpdateMoveAnimationState() {
    constexpr float Damping = 0.1f;
    BossControllerBase::OnUpdateMoveAnimationState();
    Ref<Agent> walker = agent();
    bool isThere = walker->IsRunning() && !walker->IsStopped() &&
                   walker->RemainingDistance() <= walker->stoppingDistance;
    float angle = isThere ? 0 : SignedAngle(object->Forward(), walker->Velocity(), object->Up());
    BaseAnimator->SetFloat("ForwardAngle", angle, Damping, Time::Delta());
}
