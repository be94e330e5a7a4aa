#include "bosses/BossControllerBase.h"

#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "bosses/guns/CeaseFire.h"
#include "bosses/moves/EndBlows.h"
#include "core/config/BattleFieldSize.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Timers.h"
#include "engine/animation/AnimatorController.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/tween/Tween.h"
#include "player/PlayerManager.h"
#include "units/hitboxes/HitBoxMark.h"

#include <algorithm>
#include <utility>

REGISTER_COMPONENT(BossControllerBase) {
    Field("animator", &BossControllerBase::BaseAnimator);
    Property("Variant", [](BossControllerBase&) { return BattleManager::challengeBattleIndex; });
    Operation("StartAI", &BossControllerBase::StartAI);
    Operation("PauseAI", &BossControllerBase::PauseAI);
    Operation("ResumeAI", &BossControllerBase::ResumeAI);
    Operation("StopAI", &BossControllerBase::StopAI);
    Operation("StopMove", &BossControllerBase::StopMove);
    Operation("MoveToPosition", &BossControllerBase::MoveToPosition);
    Operation("FreeWay", &BossControllerBase::FreeWay);
    Operation("Rampage", &BossControllerBase::Rampage);
    Operation("PlayRandomShow", &BossControllerBase::PlayRandomShow);
    Operation("UseMove", &BossControllerBase::UseMove);
    Operation("EndOfMove", &BossControllerBase::EndOfMove);
    Operation("CheckAiActionBaseCondition", &BossControllerBase::CheckAiActionBaseCondition);
}

void BossControllerBase::OnCreate() {
    tree = Get<BehaviourTree>();
    ownAgent = Get<Agent>();
    bossUnit = Get<BossCoreBase>();
    if (!ownAgent || !bossUnit) {
        Log::Error(Describe(), " needs an agent and a boss core beside it");
        return;
    }
    ownAgent->speed = bossUnit->StatusData.MoveSpdData;
    ownAgent->turns = false;
}

void BossControllerBase::OnStart() {
    AutoSetPlayerAsTarget();
    FreezeStateInit();
}

void BossControllerBase::OnUpdate() {
    OnUpdateMoveAnimationState();
    KeepInArena();
    UpdateFreeze();
}

void BossControllerBase::UpdateFreeze() {
    if (!FreezeState.IsActive()) return;
    object->SetPosition(frozenPosition);
    object->SetRotation(frozenRotation);
}

// --- The player

void BossControllerBase::AutoSetPlayerAsTarget() {
    if (PlayerManager::instance) TargetEnemy = PlayerManager::instance->PlayerUnit();
    AutoSetPlayerVariable();
}

void BossControllerBase::AutoSetPlayerVariable() {
    if (!tree || !PlayerManager::instance) return;
    for (const char* name : {"player", "Player", "C02Robot"}) {
        tree->SetVariable(name, PlayerManager::instance->PlayerObject());
    }
}

// --- Fighting

void BossControllerBase::StartAI() {
    if (ownAgent) {
        ownAgent->SetEnabled(true);
        ownAgent->SetStopped(false);
    }
    if (tree) tree->SetEnabled(true);
}

void BossControllerBase::PauseAI() {
    if (tree) tree->Pause();
    if (ownAgent) ownAgent->SetStopped(true);
    SetAnimatorBool(AniMoving, false);   // its tree may have walked it without the agent
}

void BossControllerBase::ResumeAI() {
    if (tree) tree->SetEnabled(true);
    if (ownAgent) ownAgent->SetStopped(false);
}

void BossControllerBase::StopAI() {
    if (tree) tree->Stop();
    if (ownAgent && ownAgent->IsRunning() && !ownAgent->IsStopped()) StopMove();
}

void BossControllerBase::BreakOff() {
    StopMove();
    Tween::Kill(this);
    CeaseFire(*object);
    EndBlows(*object);
    for (const Ref<HitBoxMark>& mark : object->GetAllBelow<HitBoxMark>()) mark->Hide();
    if (!bossUnit || bossUnit->IsDead()) return;   // its fall is told by other orders
    // Also when a dash had taken over. Whoever is in the air it would fetch down at once: it is on when he lands.
    constexpr float Raised = 0.5f;
    if (ownAgent && Position().y < Footing().y + Raised) ownAgent->SetEnabled(true);
    if (!BaseAnimator) return;
    // An order that stayed would begin a move, or end one, when nobody expects it any more.
    if (auto controller = AnimatorController::Find(BaseAnimator->ControllerName())) {
        for (const AnimatorController::Parameter& parameter : controller->parameters) {
            if (parameter.kind == ParameterKind::Trigger) BaseAnimator->ResetTrigger(parameter.name);
        }
    }
}

void BossControllerBase::OnDead() {
    constexpr float Blend = 0.1f;   // seconds in which the move that is being left still shows its marks
    StopAI();
    BreakOff();
    Timers::After(
        Blend, [this] { BreakOff(); }, this);
}

UnitEventReturnInfo BossControllerBase::OnUnitDead() {
    OnDead();
    return {};
}

void BossControllerBase::Rampage() {
    Sound::SkipToTune();
    if (bossUnit) bossUnit->bossStatus = BossStatus::Rampage;
    if (BaseAnimator) BaseAnimator->SetFloat("BossStatus", static_cast<float>(BossStatus::Rampage));
}

void BossControllerBase::SetFightState(BossFightState state) {
    if (std::exchange(fightState, state) == state) return;
    if (state == BossFightState::Mad) Sound::SkipToTune();
    OnBossFightStateChangeEvent(state);
}

void BossControllerBase::PlayRandomShow() { SetAnimatorTrigger("Show"); }

void BossControllerBase::UseMove(const std::string& trigger) {
    if (BaseAnimator && !BaseAnimator->HasParameter(trigger, ParameterKind::Trigger))
        Log::Error(Describe(), ": its animator has no trigger '", trigger, "'");
    SetAnimatorTrigger(trigger.c_str());
}

bool BossControllerBase::IsAtRest() const {
    return !BaseAnimator || (!BaseAnimator->IsInTransition() && BaseAnimator->Current().HasTag("Rest"));
}

Routine BossControllerBase::EndOfMove() {
    constexpr float LongestStart = 0.5f;   // seconds until the animator has taken the order
    for (float waited = 0; IsAtRest() && waited < LongestStart; waited += Time::Delta())
        co_await EndOfFrame();
    while (!IsAtRest()) co_await EndOfFrame();
}

void BossControllerBase::SetAnimatorBool(const char* name, bool value) {
    if (BaseAnimator) BaseAnimator->SetBool(name, value);
}

void BossControllerBase::SetAnimatorTrigger(const char* name) {
    if (BaseAnimator) BaseAnimator->SetTrigger(name);
}

// --- Walking

void BossControllerBase::MoveToPosition(const Vec3& position) {
    if (!ownAgent || !ownAgent->IsRunning()) return;
    ownAgent->SetStopped(false);
    ownAgent->SetDestination(position);
}

void BossControllerBase::StopMove() {
    if (!ownAgent || !ownAgent->IsRunning()) return;
    ownAgent->ClearPath();
    ownAgent->SetStopped(true);
}

float BossControllerBase::FreeWay(float angle) const {
    constexpr float Farthest = 20, WallDistance = 3;
    Vec3 direction = AngleAxis(angle, Up) * object->Forward();
    return CommonUtil::CheckIfMovementHitWall(Position(), direction, Farthest, WallDistance);
}

Vec3 BossControllerBase::Footing() const {
    return Flat(Position()) + Up * (ownAgent ? ownAgent->BaseOffset() : 0.0f);
}

// Things that hold, throw or jolt a boss may do so in the middle of a move, which then ends in the air, in the ground or
// beyond the fence, where nobody could go on fighting. Between its moves it comes back from there, and at once when it is
// so far away that a move can't have led there.
void BossControllerBase::KeepInArena() {
    constexpr float Tolerance = 0.2f, Speed = 12, ToFence = 1, Lost = 4;
    if (!bossUnit || bossUnit->IsDead()) return;
    const Vec3 here = Position();
    const float beyond = Length(Flat(here)) - BattleFieldSize::MAX_RADIUS;
    Vec3 place = Footing();
    if (beyond > 0) place -= Normalized(Flat(here)) * (beyond + ToFence);

    const bool isFighting = BattleManager::instance && BattleManager::instance->isStarted;
    if (isFighting && (here.y < -Lost || beyond > Lost)) return object->SetPosition(place);
    if (!ownAgent || !ownAgent->IsRunning() || bossUnit->IsHitFlying() || !IsAtRest()) return;
    const float way = Distance(here, place);
    if (way > Tolerance) object->SetPosition(Lerp(here, place, std::min(Speed * Time::Delta() / way, 1.0f)));
}

void BossControllerBase::OnUpdateMoveAnimationState() {
    if (!ownAgent || !ownAgent->IsRunning() || !ownAgent->IsOnSurface()) return;
    if (!ownAgent->HasPath()) {
        if (std::exchange(isUnderWay, false)) SetAnimatorBool(AniMoving, false);
        return;
    }
    isUnderWay = true;
    float way = ownAgent->RemainingDistance();
    bool isThere = way <= ownAgent->stoppingDistance;
    SetAnimatorBool(AniMoving, !isThere && !ownAgent->IsStopped());   // a paused one stands on its way
    if (!isThere || way <= 0) return;
    ownAgent->ClearPath();
    Log::Info(object->Name(), " Stop");
}

// --- Freezing

void BossControllerBase::FreezeStateInit() {
    FreezeState.OnStateChangeEvent.Add(this, &BossControllerBase::SetAnimatorFreezeState);
}

void BossControllerBase::SetAnimatorFreezeState(bool) {
    bool isFrozen = FreezeState.IsActive();
    if (isFrozen) {
        frozenPosition = Position();
        frozenRotation = object->Rotation();
    }
    for (const Ref<Animator>& animator : object->GetAllBelow<Animator>(Which::All)) {
        animator->speed = isFrozen ? 0.0f : 1.0f;
    }
    OnFreezeStateChange(isFrozen);
}
