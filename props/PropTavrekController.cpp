#include "props/PropTavrekController.h"

#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "props/PickableProp.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"

REGISTER_COMPONENT(PropTavrekController) {
    Field("speed", &PropTavrekController::MoveSpd);
    Field("near", &PropTavrekController::MoveTargetReachDistance);
}

void PropTavrekController::OnCreate() {
    prop = Get<PickableProp>();
    animator = object->GetBelow<Animator>();
    body = Get<Body>();
    targetPosition = Flat(Position());
}

// --- How he got there

void PropTavrekController::OnPartDestroyStart() {
    constexpr float Leap = 10;
    prop->ForbidPlayerPick = false;
    prop->PickForPlayerOnly = true;
    animator->SetTrigger("Jump");
    body->AddForce(Up * Leap + object->Forward(), Push::VelocityChange);
    StartRoutine(WaitForPlayer());
}

Routine PropTavrekController::WaitForPlayer() {
    constexpr float Patience = 20;
    for (float waited = 0; waited <= Patience; waited += Time::Delta()) {
        animator->SetBool("Falling", Position().y >= 1);
        co_await NextFrame();
    }
    prop->PickForPlayerOnly = false;
    prop->Collsion()->RefreshTrigger();   // the robot may be standing over him
    animator->SetBool("Falling", false);
    co_await FollowBoss();
}

void PropTavrekController::EscapePlayer() {
    prop->showArrow = false;
    prop->ForbidPlayerPick = true;
}

void PropTavrekController::OnPlayerThrowStart() {
    EscapePlayer();
    StartRoutine(GetUp());
}

Routine PropTavrekController::GetUp() {
    co_await Seconds(1);
    while (Position().y > 0.9f) co_await NextFrame();
    object->SetUp(Up);
    if (AudienceManager::IsObjInArenaRange(Position())) co_await FollowBoss();
}

void PropTavrekController::OnHoldTimeEndStart() {
    EscapePlayer();
    StartRoutine(FollowBoss());
}

// --- The way home

Routine PropTavrekController::FollowBoss() {
    constexpr float LooksAgain = 0.2f;
    if (object->IsDestroyed()) co_return;   // the robot has taken him in this very frame
    Tween::RotateTo(object, {0, object->Euler().y, 0}, LooksAgain);
    while (true) {
        co_await Seconds(LooksAgain);
        Ref<BattleManager> battle = BattleManager::instance;
        if (battle && !battle->BossUnitList.empty() && battle->BossUnitList.front()) {
            MoveToPosition(battle->BossUnitList.front()->Position());
        }
    }
}

void PropTavrekController::MoveToPosition(const Vec3& target) {
    if (!AudienceManager::IsObjInArenaRange(Position())) return;
    targetPosition = Flat(target);
    object->SetForward(Flat(target - Position()));
    body->freezeRotation = AllAxes;
    isWalking = true;
}

void PropTavrekController::OnUpdate() {
    if (!isWalking) return;
    isWalking = Distance(Position(), targetPosition) >= MoveTargetReachDistance;
    animator->SetBool("Moving", isWalking);
    if (isWalking) object->SetPosition(Position() + object->Forward() * MoveSpd * Time::Delta());
}
