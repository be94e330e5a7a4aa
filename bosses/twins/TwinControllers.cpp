#include "bosses/twins/TwinControllers.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "bosses/twins/TwinActionManagers.h"
#include "core/config/BattleFieldSize.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Tween.h"

class BTypeBossCore : public BossCoreBase {
public:
    void DeadAction() override {
        auto isDead = [](const Ref<UnitBase>& boss) { return boss && boss->IsDead(); };
        auto battle = BattleManager::instance;
        auto desk = CommentaryDeskControl::Current();
        if (battle && desk && std::ranges::count_if(battle->BossUnitList, isDead) == 1) {
            desk->OnBossSpecialBehaviourComment("FirstDie");
        }
        BossCoreBase::DeadAction();
    }
};

// A belt or a gun, which is gone when it has broken.
class BTypeBossPart : public BossUnitPart {};

REGISTER_COMPONENT(BTypeBossCore) {}
REGISTER_COMPONENT(BTypeBossPart) {}

REGISTER_COMPONENT(BTypeBossController) {
    using Self = BTypeBossController;
    Field("actions", &Self::ActionMgrComponent);
    Field("brother", &Self::AiListenerTarget);
    Field("UsePistolTime", &Self::UsePistolTime);
    Operation("AiListenerTargetUnitDead", &Self::AiListenerTargetUnitDead);
    Operation("MoveToTarget", &Self::MoveToTarget);
    Operation("Stiff", &Self::Stiff);
    Operation("ThrowGrenadeToPosition", &Self::ThrowGrenadeToPosition);
    Operation("ThrowGrenadeToTargetWithForecast", &Self::ThrowGrenadeToTargetWithForecast);
    Operation("UsePistolShoot", &Self::UsePistolShoot);
    Operation("UsePistolDance", &Self::UsePistolDance);
    Operation("UseRollAction", &Self::UseRollAction);
    Operation("UseThrowBro", &Self::UseThrowBro);
    Operation("UseSubMachine", &Self::UseSubMachine);
    Operation("UseBlade", &Self::UseBlade);
    Operation("Provocation", &Self::Provocation);
}
REGISTER_COMPONENT(B1BossController) {
    using Self = B1BossController;
    Field("gun", &Self::SubMachineObj);
    Operation("IsSubMachineWork", &Self::IsSubMachineWork);
    Operation("Move", &Self::Move);
    Operation("UseSevenAttacks", &Self::UseSevenAttacks);
}
REGISTER_COMPONENT(B2BossController) {
    using Self = B2BossController;
    Field("gun", &Self::SniperObj);
    Operation("IsSniperWork", &Self::IsSniperWork);
    Operation("Move", &Self::Move);
    Operation("UseSniper", &Self::UseSniper);
}

constexpr float TwinRange = 8;   // B1 stays within it, B2 beyond

// One of them may have staggered when the last fight ended, and his brother would cover him now.
void BTypeBossController::OnStart() {
    BossControllerBase::OnStart();
    for (const char* stagger : {"BossB1IsStiff", "BossB2IsStiff"}) BehaviourTrees::SetGlobal(stagger, false);
}

Ref<UnitBase> BTypeBossController::FallenTwin() {
    if (!BattleManager::instance) return nullptr;
    for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
        if (boss && boss->IsDead()) return boss;
    }
    return nullptr;
}

bool BTypeBossController::AiListenerTargetUnitDead() const {
    return AiListenerTarget && AiListenerTarget->IsDead();
}

void BTypeBossController::MoveToPosition(const Vec3& position) {
    BossControllerBase::MoveToPosition(position);
    Tween::Kill(object);
    Tween::LookAt(object, Flat(position) + Up * Position().y, 0.5f);
}

void BTypeBossController::StopMove() {
    BossControllerBase::StopMove();
    Tween::Kill(object);
}

void BTypeBossController::Stiff() {
    StopMove();
    SetAnimatorTrigger("Hit");
}

void BTypeBossController::ThrowGrenadeToPosition(const Vec3& targetPos) {
    ActionMgrComponent->ChangeGrenadeVelToTarget(targetPos);
    SetAnimatorTrigger("Grenade");
}

void BTypeBossController::ThrowGrenadeToTargetWithForecast(Ref<SceneObject> target, float forecastDuration) {
    if (!target || !target->Get<UnitBase>()) {
        Log::Error("目标不存在，无法投掷手雷");
        return;
    }
    Ref<Body> body = target->Get<Body>();
    ThrowGrenadeToPosition(target->Position() + (body ? body->velocity : Zero) * forecastDuration);
}

void BTypeBossController::UsePistolShoot(int num) {
    UsePistolTime = num + 1;
    SetAnimatorTrigger("Pistol");
    BaseAnimator->SetInt("PistolContinue", num + 1);
}

void BTypeBossController::Provocation() {
    SetFightState(BossFightState::Mad);
    SetAnimatorTrigger("Provocation");
    auto unshakable = std::make_shared<UnitAttributeNode>();
    unshakable->HitDefend = 999;
    bossUnit->AddBuffNode(unshakable);
    agent()->speed = 8;
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
}

bool B1BossController::IsSubMachineWork() const { return SubMachineObj && SubMachineObj->IsAlive(); }

void B1BossController::Move(Ref<SceneObject> target) {
    Vec2 offset = Random::InCircle() * TwinRange;
    MoveToPosition(target->Position() + Vec3(offset.x, 0, offset.y));
}

void B1BossController::OnAnimationInToHit() { BehaviourTrees::SetGlobal("BossB1IsStiff", true); }

bool B2BossController::IsSniperWork() const { return SniperObj && SniperObj->IsAlive(); }

// Where no point is far enough, the farthest that was drawn.
void B2BossController::Move(Ref<SceneObject> target) {
    constexpr int MostDraws = 64;
    const Vec3 from = target->Position();
    Vec3 best = from;
    for (int i = 0; i < MostDraws && Distance(best, from) <= TwinRange; ++i) {
        Vec3 point = BattleFieldSize::GetRandomPosition();
        if (Distance(point, from) > Distance(best, from)) best = point;
    }
    MoveToPosition(best);
}

void B2BossController::OnAnimationInToHit() { BehaviourTrees::SetGlobal("BossB2IsStiff", true); }
