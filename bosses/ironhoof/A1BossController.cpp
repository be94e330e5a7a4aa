#include "bosses/ironhoof/A1BossController.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/ironhoof/A1BossGunControls.h"
#include "bosses/ironhoof/A1BossParts.h"
#include "bosses/ironhoof/Boss4ActionManager.h"
#include "bosses/parts/UnitPartLookTargetController.h"
#include "core/config/GameConfig.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "player/effects/EffectFactory.h"
#include "units/enemies/EnemyBase.h"
#include "units/enemies/EnemyFactory.h"

#include <algorithm>
#include <cmath>
#include <utility>

REGISTER_COMPONENT(A1BossController) {
    using Self = A1BossController;
    Field("waveFactorKey", &Self::JumpDamKey);
    Field("waveFactor", &Self::JumpDamFacotr);
    Field("jumpCurve", &Self::JumpCurve);
    Field("turret", &Self::UpperPart);
    Field("rootCollider", &Self::RootCollider);
    Field("landingMark", &Self::landingMark);
    Field("feet", &Self::LegTransformLists);
    Field("stompEffects", &Self::LegStampFx);
    Field("leftSteam", &Self::PushSmokeLFx);
    Field("rightSteam", &Self::PushSmokeRFx);
    Field("waveSmoke", &Self::SmokeFxObj);
    Field("fireSmoke", &Self::SmokeFxObjFire);
    Field("rageEffect", &Self::GetMadFxObj);
    Field("rageLight", &Self::GetMadLightFx);
    Field("breakDownSound", &Self::breakDownAudio);
    Field("jumpSound", &Self::jumpAudio);
    Field("landingSound", &Self::jumpEndAudio);
    Field("smokeSound", &Self::smokeBurstAudio);
    Field("waveSound", &Self::shockWaveAudio);

    Operation("IsMainGunWork", &Self::IsMainGunWork);
    Operation("IsMissileWork", &Self::IsMissileWork);
    Operation("IsAnyArmGunWork", &Self::IsAnyArmGunWork);
    Operation("IsleftArmGunWork", &Self::IsleftArmGunWork);
    Operation("IsRightArmGunWork", &Self::IsRightArmGunWork);
    Operation("FireGatlin", &Self::FireGatlin);
    Operation("FireMainGun", &Self::FireMainGun);
    Operation("FireMainGunFast", &Self::FireMainGunFast);
    Operation("FireMissles", &Self::FireMissles);
    Operation("FireThreeConsistMissles", &Self::FireThreeConsistMissles);
    Operation("Announce", &Self::Announce);
    Operation("Trimple", &Self::Trimple);
    Operation("SummonSomeRobots", &Self::SummonSomeRobots);
    Operation("Provocation", &Self::Provocation);
    Operation("StartShowSmoke", &Self::StartShowSmoke);
    Operation("ShutDownFx", &Self::ShutDownFx);
    Operation("ReBoot", &Self::ReBoot);
    Operation("JumpToTarget", &Self::JumpToTarget);
    Operation("JumpToTargetWithForecast", &Self::JumpToTargetWithForecast);
    Operation("JumpRandom", &Self::JumpRandom);
    Operation("LocalJumpOrder", &Self::LocalJumpOrder);
    Operation("ShockWaveWithWarnning", &Self::ShockWaveWithWarnning);
    Operation("ShockFireWaveWithWarnning", &Self::ShockFireWaveWithWarnning);
    Operation("ShockWave", &Self::ShockWave);
    Operation("FireShockWave", &Self::FireShockWave);
}

void A1BossController::OnCreate() {
    BossControllerBase::OnCreate();
    _unitLookTargetController = Get<UnitPartLookTargetController>();
    m_Boss4ActionManager = object->GetBelow<Boss4ActionManager>();
    _gatlins = object->GetAllBelow<A1BossArmGunControl>();
    _mainGun = object->GetBelow<A1BossMainGunControl>();
    _missileLauncher = object->GetBelow<A1BossMissileLauncherControl>();
}

void A1BossController::OnStart() {
    BossControllerBase::OnStart();
    if (!JumpDamKey.empty()) JumpDamFacotr = GameConfig::GetNumericalConfigValue(JumpDamKey);
}

void A1BossController::StartAI() {
    BossControllerBase::StartAI();
    _unitLookTargetController->SetEnabled(true);
}

void A1BossController::StopAI() {
    BossControllerBase::StopAI();
    _unitLookTargetController->SetEnabled(false);
}

void A1BossController::OnDead() {
    BossControllerBase::OnDead();
    BreakDown();
}

void A1BossController::OnFreezeStateChange(bool getFreeze) {
    BossControllerBase::OnFreezeStateChange(getFreeze);
    _unitLookTargetController->IsPause = getFreeze;
}

void A1BossController::OnUpdateMoveAnimationState() {
    constexpr float Damping = 0.1f;   // seconds
    BossControllerBase::OnUpdateMoveAnimationState();
    if (!agent()->IsRunning()) return;
    float angle = glm::radians(Angle(object->Forward(), agent()->WantedVelocity()));
    BaseAnimator->SetFloat("MoveX", std::sin(angle), Damping, Time::Delta());
    BaseAnimator->SetFloat("MoveY", std::cos(angle), Damping, Time::Delta());
}

void A1BossController::OnReceivedEvent(const std::string& eventName, Ref<SceneObject> target) {
    BossControllerBase::OnReceivedEvent(eventName, target);
    if (eventName == "BreakDown") BreakDown();
    if (eventName == "ReBoot") ReBoot();
    if (eventName == "ShockWave") ShockWave();
    if (eventName == "FireGatlin") FireGatlin();
    if (eventName == "FireMainGun") FireMainGun();
    if (eventName == "Jump") JumpToTarget(target);
}

void A1BossController::After(float seconds, std::function<void()> action) {
    StartRoutine(CommonUtil::DelayDoAction(seconds, std::move(action)));
}

// --- Weapons

static bool IsOnLivingPart(const Component& weapon) {
    Ref<UnitPart> part = weapon.Get<UnitPart>();
    return part && part->IsAlive();
}

bool A1BossController::IsMainGunWork() const { return IsOnLivingPart(*_mainGun); }
bool A1BossController::IsMissileWork() const { return IsOnLivingPart(*_missileLauncher); }
bool A1BossController::IsleftArmGunWork() const { return _gatlins.front()->IsRunning(); }
bool A1BossController::IsRightArmGunWork() const { return _gatlins.back()->IsRunning(); }

bool A1BossController::IsAnyArmGunWork() const {
    return std::ranges::any_of(_gatlins, [](const auto& gatlin) { return gatlin->IsRunning(); });
}

Routine A1BossController::Announce(std::string move) {
    constexpr float LongestStart = 0.5f;
    auto hasBegun = [this] {
        StateInfo next = BaseAnimator->Next();
        return !(next ? next : BaseAnimator->Current()).HasTag("Rest");
    };
    UseMove(move);
    for (float waited = 0; !hasBegun() && waited < LongestStart; waited += Time::Delta())
        co_await EndOfFrame();
}

void A1BossController::FireGatlin() {
    if (!CheckAiActionBaseCondition()) return;
    StartShowSmoke();
    After(0.2f, [this] {
        _gatlins.front()->Fire();
        _gatlins.back()->Fire();
    });
    After(2, [this] { ShutDownFx(); });
}

void A1BossController::FireMainGun() {
    if (CheckAiActionBaseCondition()) _mainGun->Fire(false);
}

void A1BossController::FireMainGunFast() {
    if (CheckAiActionBaseCondition()) _mainGun->Fire(true);
}

bool A1BossController::LaunchMissiles() {
    if (!CheckAiActionBaseCondition()) return false;
    if (!IsMissileWork()) {
        Log::Info("导弹架已破坏");
        return false;
    }
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Missile");
    _missileLauncher->Fire();
    return true;
}

void A1BossController::FireMissles() { LaunchMissiles(); }

void A1BossController::FireThreeConsistMissles() {
    if (!LaunchMissiles()) return;
    for (float delay : {2.0f, 4.15f}) After(delay, [this] { _missileLauncher->Fire(); });
}

void A1BossController::SetWeaponsActive(bool state) {
    for (const Ref<A1BossArmGunControl>& gatlin : _gatlins) gatlin->SetActive(state);
    _mainGun->SetActive(state);
}

// --- Other moves

void A1BossController::Trimple() {
    Vec3 player = PlayerManager::instance->PlayerObject()->Position();
    auto distanceOf = [&](size_t leg) { return Distance(LegTransformLists[leg]->Position(), player); };
    size_t nearest = 0;
    for (size_t leg = 1; leg < LegTransformLists.size(); ++leg) {
        if (distanceOf(leg) <= distanceOf(nearest)) nearest = leg;
    }
    BaseAnimator->SetFloat("Stamp", static_cast<float>(nearest));
    LegStampFx[nearest]->SetActive(true);
    SetAnimatorTrigger("StampAttack");
    After(1, [this] { ShutDownFx(); });
}

void A1BossController::SummonSomeRobots() {
    constexpr int Count = 6;
    constexpr float Radius = 5;
    for (int i = 1; i <= Count; ++i) {
        float angle = glm::radians(360.0f / Count * static_cast<float>(i));
        Vec3 place = Position() + Vec3(std::cos(angle), 0, std::sin(angle)) * Radius;
        Ref<SceneObject> made = EnemyFactory::SpawnEnemy("ZhizhuRobot", place, object->Forward());
        if (!made) return;
        Ref<EnemyBase> robot = made->Get<EnemyBase>();
        robot->ResetDefaultStatus(robot->StatusData.HpData, bossUnit->UnitStatus().AttackMax);
        robot->Revive(1);
        robot->Spawn();
        if (auto effect = EffectFactory::CreateEffect("HpUp"))
            effect->SetToTarget(robot->AttachPoints.Origin, true);
    }
}

void A1BossController::Provocation() {
    EngineExtendAPI::ReActive(GetMadFxObj);
    GetMadLightFx->SetActive(true);
    SetFightState(BossFightState::Mad);
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Rampage");
}

void A1BossController::OnProvocationEnter() {
    if (!std::exchange(_isProvocation, true)) _unitLookTargetController->IsPause = true;
}

void A1BossController::OnProvocationExit() {
    if (std::exchange(_isProvocation, false)) _unitLookTargetController->IsPause = false;
}

void A1BossController::StartShowSmoke() {
    m_Boss4ActionManager->KeyEvent_BothSidePush();
    EngineExtendAPI::ReActive(PushSmokeLFx);
    EngineExtendAPI::ReActive(PushSmokeRFx);
}

void A1BossController::ShutDownFx() {
    PushSmokeLFx->SetActive(false);
    PushSmokeRFx->SetActive(false);
    for (const Ref<SceneObject>& effect : LegStampFx) effect->SetActive(false);
}

// --- Out of order

void A1BossController::BreakDown() {
    isBrokenDown = true;
    StopAllRoutines();
    ShutDownFx();
    Sound::Post(breakDownAudio, object);
    BreakOff();
    RootCollider->SetEnabled(false);
    agent()->SetEnabled(false);
    SetAnimatorBool("Breakdown", true);
    UpperPart->OnBreakDown();
    SetWeaponsActive(false);
}

void A1BossController::ReBoot() {
    if (bossUnit->IsDead()) return;
    isBrokenDown = false;
    SetAnimatorBool("Breakdown", false);
    After(2, [this] { ReBootEnd(); });
}

void A1BossController::ReBootEnd() {
    // The state is also left when it breaks down again, or dies, while it gets up.
    if (isBrokenDown) return;
    agent()->SetEnabled(true);
    agent()->SetStopped(false);
    RootCollider->SetEnabled(true);
    UpperPart->OnRebootFromBreakDown();
    SetWeaponsActive(true);
}
