// How Ironhoof jumps, and the wave that it sends out when it lands or blows off steam.
#include "bosses/ironhoof/A1BossController.h"

#include "bosses/BossCoreBase.h"
#include "core/config/BattleFieldSize.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/camera/CameraController.h"
#include "player/effects/EffectFactory.h"
#include "units/damage/DamageManager.h"
#include "units/movement/ExtraMovementHandler.h"
#include "units/movement/ExtraMovementMgrComponent.h"
#include "units/selectors/UnitSelector.h"

static constexpr float FlightTime = 1;   // seconds

// --- Orders

void A1BossController::JumpToPosition(const Vec3& targetPosition) {
    constexpr float ToFence = 15;   // from the arena's middle: farther out its legs have no room
    if (!CheckAiActionBaseCondition()) return;
    StopMove();
    _jumpTargetPosition = Flat(targetPosition);
    if (Length(_jumpTargetPosition) > ToFence)
        _jumpTargetPosition = Normalized(_jumpTargetPosition) * ToFence;
    SetAnimatorTrigger("JumpToTargetOrder");
}

void A1BossController::JumpToTarget(Ref<SceneObject> target) { JumpToPosition(target->Position()); }

void A1BossController::JumpToTargetWithForecast(Ref<SceneObject> target) {
    constexpr float FarthestAhead = 2;   // seconds
    Ref<UnitBase> unit = target->Get<UnitBase>();
    if (!unit) return;
    JumpToPosition(target->Position() + unit->Rigidbody()->velocity * Random::Range(0.0f, FarthestAhead));
}

void A1BossController::JumpRandom() { JumpToPosition(BattleFieldSize::GetRandomPosition()); }

void A1BossController::LocalJumpOrder() {
    if (!CheckAiActionBaseCondition()) return;
    _jumpTargetPosition = Flat(Position());
    SetAnimatorTrigger("JumpOrder");
}

void A1BossController::OnUpdate() {
    BossControllerBase::OnUpdate();
    landingMark->SetPosition(_jumpTargetPosition);   // the flight has carried it along
}

// --- In the air

void A1BossController::LocalSmallJump() {
    constexpr float Speed = 24;
    if (isBrokenDown) return;   // that has cut the take-off short
    agent()->SetEnabled(false);
    bossUnit->Rigidbody()->isKinematic = false;
    auto rise = ExtraMovementHandler::New();
    rise->SetSpeed(Speed).SetLastTime(FlightTime).SetMovementCurve(JumpCurve).SetDirection(Up);
    rise->OnRemoveAction = [self = Ref(this)] {
        if (self) self->Land();
    };
    rise->SetMasterAndRun(bossUnit->ExtraMovementMgr());
    SetAnimatorBool("Jumping", true);
}

void A1BossController::JumpToTargetAnimatorCallback() {
    if (isBrokenDown) return;
    Sound::Post(jumpAudio, object);
    LocalSmallJump();
    Vec3 way = Flat(_jumpTargetPosition - Position());
    // The first step of a way measured by distance goes nowhere yet: without that one it is there as the fall ends.
    constexpr float TravelTime = FlightTime - Time::StepLength;
    auto travel = ExtraMovementHandler::New();
    travel->CureveControlType = CureveControlType::ByDistance;
    travel->SetMoveDistance(Length(way)).SetLastTime(TravelTime).SetDirection(Normalized(way));
    travel->SetMovementCurve(Curve::Linear(0, 0, 1, 1)).SetMasterAndRun(bossUnit->ExtraMovementMgr());
}

void A1BossController::Land() {
    bossUnit->Rigidbody()->isKinematic = true;
    // The steps of rise and fall don't add up to exactly nothing.
    object->SetPosition(Flat(Position()));
    SetAnimatorBool("Jumping", false);
    Sound::Post(jumpEndAudio, object);
    if (CameraController::instance)
        CameraController::instance->DoShake(1.6f, 0.25f, 10, false, true, 0.2f, 0.1f);
    if (isBrokenDown) return;
    agent()->SetEnabled(true);
    PushWave(true, false);
}

// --- Waves

void A1BossController::ShockWaveWithWarnning() {
    WarnOfWave(SmokeFxObj, [this] { ShockWave(); });
}

void A1BossController::ShockFireWaveWithWarnning() {
    WarnOfWave(SmokeFxObjFire, [this] { FireShockWave(); });
}

void A1BossController::WarnOfWave(Ref<SceneObject> smoke, std::function<void()> wave) {
    EngineExtendAPI::ReActive(smoke);
    Sound::Post(smokeBurstAudio, object);
    After(0.5f, std::move(wave));
}

void A1BossController::ShowWave(bool doesDamage, bool isFire) {
    Sound::Post(shockWaveAudio, object);
    Ref<EffectBase> effect = EffectFactory::CreateEffect(isFire       ? "SmokeWave_Fire"
                                                         : doesDamage ? "SmokeWave2"
                                                                      : "SmokeWave");
    if (!effect) return;
    effect->SetToTarget(object)
        .SetScale(doesDamage ? 5 : 10)
        .SetToTargetGroundPos(object, {0, 0.1f, 0}, 0.5f);
}

static void ThrowAway(Ref<UnitBase> unit, Ref<UnitBase> mech, int damage, const Vec3& point) {
    UnitDamageInfo info;
    info.SetUnits(unit, mech).SetHitPosition(point);
    info.Damage = damage;
    info.HitPower = 20;
    info.AtkType = AtkType::WeaponAtk;
    info.HitFlyData = std::make_shared<HitFlyData>();
    info.HitFlyData->UseIt = true;
    info.HitFlyData->FlyAngleBetweenGround = 60;
    info.HitFlyData->HitFlyPower = 20;
    DamageManager::DoDamage(info);
}

void A1BossController::PushWave(bool doesDamage, bool isFire) {
    constexpr float Across = 11;
    int damage = doesDamage
                     ? RoundHalfToEven(JumpDamFacotr * static_cast<float>(bossUnit->UnitStatus().AttackMax))
                     : 0;
    ShowWave(doesDamage, isFire);
    auto selector =
        Instantiate<UnitSelector>(BattlePrefabRepertory::instance->unitSelectorSphere, Ref(object));
    selector->SelectLastTime = 0.2f;
    selector->SetMastUnit(bossUnit, true)
        .SetLimitCondition({bossUnit, LimitUnitForce::Enemy, true, true})
        .LoadData({Up, Zero, Vec3(Across)});
    selector->OnUnitFirstBeSelected.Add(
        this, [this, damage](Ref<UnitBase> unit, Vec3 point) { ThrowAway(unit, bossUnit, damage, point); });
    selector->StartRun();
}
