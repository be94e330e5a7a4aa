#include "bosses/boss1/Boss1Controller.h"

#include "bosses/BossCoreBase.h"
#include "core/config/BattleFieldSize.h"
#include "core/time/TimeManager.h"
#include "engine/Timers.h"
#include "player/camera/CameraController.h"

REGISTER_COMPONENT(Boss1Controller) {
    using Self = Boss1Controller;
    Field("leftHammer", &Self::HammerS_L);
    Field("rightHammer", &Self::HammerS_R);
    Operation("UseLightSmash", &Self::UseLightSmash);
    Operation("UseLightSlap", &Self::UseLightSlap);
    Operation("UseLeftBrandish", &Self::UseLeftBrandish);
    Operation("UseRightBrandish", &Self::UseRightBrandish);
    Operation("UseFlyHammer_LAttack", &Self::UseFlyHammer_LAttack);
    Operation("UseFlyHammer_RAttack", &Self::UseFlyHammer_RAttack);
    Operation("DeactiveHammerSL", &Self::DeactiveHammerSL);
    Operation("DeactiveHammerSR", &Self::DeactiveHammerSR);
    Operation("UseRotateAttack", &Self::UseRotateAttack);
    Operation("UseJump", &Self::UseJump);
    Operation("SwitchToHugeHammerStatus", &Self::SwitchToHugeHammerStatus);
    Operation("SwitchToNormalStatus", &Self::SwitchToNormalStatus);
    Operation("UseBigSmash", &Self::UseBigSmash);
    Operation("UseHeavyConsistAttack", &Self::UseHeavyConsistAttack);
    Operation("KeepMoveForward", &Self::KeepMoveForward);
    Operation("KeepMoveBack", &Self::KeepMoveBack);
    Operation("JustMove", &Self::JustMove);
    Operation("CameraQuaeke", &Self::CameraQuaeke);
    Operation("DeadShow", &Self::DeadShow);
    Operation("EndDeadShow", &Self::EndDeadShow);
}

void Boss1Controller::DeactiveHammerSL() {
    if (HammerS_L) HammerS_L->SetActive(false);
}
void Boss1Controller::DeactiveHammerSR() {
    if (HammerS_R) HammerS_R->SetActive(false);
}

void Boss1Controller::UseJump(float distance, float height) {
    m_JumpHeight = height;
    m_JumpDistance = distance;
    SetAnimatorTrigger("JumpStart");
}

void Boss1Controller::SwitchToHugeHammerStatus() {
    SetAnimatorTrigger("Transfer");
    Timers::After(
        1, [this] { Rampage(); }, this);
}

void Boss1Controller::SwitchToNormalStatus() { bossUnit->bossStatus = BossStatus::Normal; }

void Boss1Controller::CameraQuaeke() {
    if (CameraController::instance) CameraController::instance->DoShake(5, 0.1f, 5, false, true, 5);
}

// --- Walking

void Boss1Controller::KeepMoveForward(float speed) {
    SetAnimatorBool("IsMoving", true);
    m_MoveSpeed = speed;
    isMoveForward = true;
    isMoveBack = false;
}

void Boss1Controller::KeepMoveBack(float speed) {
    SetAnimatorBool("IsMovingBack", true);
    m_MoveSpeed = speed;
    isMoveBack = true;
    isMoveForward = false;
}

void Boss1Controller::JustMove(float speed) {
    SetAnimatorBool("IsMoving", true);
    SetAnimatorBool("IsJustMoving", true);
    isMoveForward = true;
    m_MoveSpeed = speed;
}

void Boss1Controller::StopMove() {
    BossControllerBase::StopMove();
    StopWalking();
}

void Boss1Controller::StopWalking() {
    for (const char* name : {"IsMoving", "IsJustMoving", "IsMovingBack"}) SetAnimatorBool(name, false);
    isMoveForward = isMoveBack = false;
}

// Without its tree nobody would stop it before the stands.
void Boss1Controller::PauseAI() {
    BossControllerBase::PauseAI();
    StopWalking();
}

void Boss1Controller::OnUpdateMoveAnimationState() {
    if (!isMoveForward) BossControllerBase::OnUpdateMoveAnimationState();
}

void Boss1Controller::OnUpdate() {
    BossControllerBase::OnUpdate();
    if (isMoveForward == isMoveBack) return;
    Ref<TimeManager> times = TimeManager::instance;
    float pace = times ? times->GetTimeGroupByName("Boss").GetTimeScaleResult() : 1;
    float way = m_MoveSpeed * Time::Delta() * pace;
    object->SetPosition(
        BattleFieldSize::WalkInside(Position(), object->Forward() * (isMoveForward ? way : -way)));
}
