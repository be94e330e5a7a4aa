#include "bosses/guns/MissileLauncher.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Random.h"
#include "engine/Timers.h"
#include "engine/tween/Tween.h"
#include "player/effects/EffectFactory.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"
#include "units/selectors/UnitSelectTool.h"

REGISTER_COMPONENT(LauncherBase) {
    Field("muzzles", &LauncherBase::LuncherPositions);
    Field("locks", &LauncherBase::LockOneTarget);
}
REGISTER_COMPONENT(MissileLauncher) {
    Field("secondSpeed", &MissileLauncher::BulletSecondSpd);
    Field("followMiss", &MissileLauncher::FollowRandomSize);
}
REGISTER_COMPONENT(MissileLauncher_RainType) {
    Field("rainDelay", &MissileLauncher_RainType::RainDelayOnFireEnd);
    Field("rainRange", &MissileLauncher_RainType::RainRange);
    Field("rainSpeed", &MissileLauncher_RainType::BulletRainSpd);
}

static constexpr float OutOfSight = 10000;

// --- Muzzles and targets

Ref<SceneObject> LauncherBase::GetShootTransofrm() {
    return LuncherPositions.at(static_cast<size_t>(luncherIndex));
}

void LauncherBase::Reset() {
    luncherIndex = 0;
    lockedTarget = nullptr;
}

void LauncherBase::NextLauncher() {
    luncherIndex = (luncherIndex + 1) % static_cast<int>(LuncherPositions.size());
}

Ref<UnitBase> LauncherBase::FindTarget() {
    Ref<UnitBase> owner = MasterUnit()->GetOwner();
    LimitUnitForceSet hostile(owner, LimitUnitForce::Enemy, true, false);
    return UnitSelectTool::GetRandomBossUnitInSphere(owner->Position(), SearchRadius, &hostile);
}

Ref<UnitBase> LauncherBase::CurrentTarget() {
    if (!LockOneTarget || !lockedTarget || !lockedTarget->IsAlive()) lockedTarget = FindTarget();
    return lockedTarget;
}

// --- Missiles that follow

void MissileLauncher::StartFire() {
    GunBase::StartFire();
    Reset();
}

void MissileLauncher::FireBullet(int index) {
    GunBase::FireBullet(index);
    NextLauncher();
    Ref<BulletBase> missile = LastBullet();
    Ref<UnitBase> target = CurrentTarget();
    Vec3 aim = target ? target->Position() + Random::InSphere() * FollowRandomSize
                      : missile->Position() + Up * OutOfSight;
    Tween::LookAt(missile->object, aim, 0.3f)
        .Delay(Random::Range(0.08f, 0.12f))
        .OnStart([missile, speed = BulletSecondSpd] {
            if (missile) missile->SetBaseSpeed(speed, true);
        });
}

// --- Missiles that rain

void MissileLauncher_RainType::OnStart() {
    GunBase::OnStart();
    OnBulletFired.Add(this, &MissileLauncher_RainType::Rise);
}

void MissileLauncher_RainType::StartFire() {
    Reset();
    GunBase::StartFire();
}

Ref<UnitBase> MissileLauncher_RainType::FindTarget() {
    Ref<UnitBase> owner = MasterUnit()->GetOwner();
    LimitUnitForceSet hostile(owner, LimitUnitForce::Enemy, true, false);
    auto near = UnitSelectTool::SelectAliveUnitInSphere(owner->Position(), SearchRadius, &hostile);
    for (const Ref<UnitBase>& unit : near) {
        if (unit->object->Tag() == TagLayerConfig::PlayerTag) return unit;
    }
    return LauncherBase::FindTarget();
}

void MissileLauncher_RainType::Rise(Ref<BulletBase> missile) {
    NextLauncher();
    Tween::LookAt(missile->object, missile->Position() + Up * OutOfSight, 0.2f).Delay(0.2f);
    // It may have died by then, and may even fly for another gun: it is lent out by its pool.
    Timers::After(
        RainDelayOnFireEnd,
        [this, missile] {
            if (missile && missile->IsWorkable()) Fall(missile);
        },
        this);
}

void MissileLauncher_RainType::Fall(Ref<BulletBase> missile) {
    constexpr float Height = 30, LongerLife = 4;
    constexpr Vec3 AboveGround{0, 0.3f, 0};
    Tween::Kill(missile->object);
    Ref<UnitBase> target = CurrentTarget();
    Vec3 center = target ? target->Position() : Position();
    Vec3 drop{center.x + Random::Range(-RainRange, RainRange), Height,
              center.z + Random::Range(-RainRange, RainRange)};
    missile->SetPosition(drop, false).SetForward(-Up);
    missile->SetLifeTime(LongerLife * BulletLifeTime, true).SetBaseSpeed(BulletRainSpd, true);
    if (Ref<EffectBase> hint = EffectFactory::CreateEffect("RainTypeBulletHint")) {
        hint->SetToTargetGroundPos(drop, AboveGround, AboveGround.y);
    }
}
