#include "bosses/guns/GunBase.h"

#include "core/config/GameConfig.h"
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/sound/Sound.h"
#include "player/drones/Rena.h"
#include "player/effects/EffectFactory.h"
#include "player/input/PlayerInputManager.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/Bullet_SingleTarget.h"

REGISTER_ENUM(ShootPosEffectCreateType) {
    Member("OnPerBullet", ShootPosEffectCreateType::OnPerBullet);
    Member("OnPerWave", ShootPosEffectCreateType::OnPerWave);
}

REGISTER_RECORD(GunAtkSet) {
    Field("use", &GunAtkSet::UpdateDamageWithMasterAtk);
    Field("eachBullet", &GunAtkSet::IsSingleBulletDamageCalculate);
    Field("factor", &GunAtkSet::MasterAtkFactor);
    Field("factorKey", &GunAtkSet::AtkFactorKey);
}

REGISTER_COMPONENT(WeaponBase) {}
REGISTER_COMPONENT(GunBase) {
    Field("overridesDamage", &GunBase::OverrideDefaultBulletDamage);
    Field("damage", &GunBase::BulletDamageData);
    Field("ofAttack", &GunBase::GunAtkSet);
    Field("bulletSound", &GunBase::bulletBirthAudio);
    Field("shootSound", &GunBase::bulletShootAudio);
    Field("prepareSound", &GunBase::gunPrepareAudio);
    Field("startSound", &GunBase::gunStartFireAudio);
    Field("prepareEffect", &GunBase::GunStartEffect);
    Field("prepareObject", &GunBase::GunStartFxReActive);
    Field("muzzleEffect", &GunBase::ShootPosEffectType);
    Field("muzzleObject", &GunBase::ShootFxReActive);
    Field("muzzleEffectFollows", &GunBase::ShootPosEffectAsChild);
    Field("muzzleEffectCreated", &GunBase::ShootEffectCreateType);
    Field("muzzle", &GunBase::ShootPos);
    Field("bullet", &GunBase::BulletType);
    Field("perWave", &GunBase::ShootNumPerWave);
    Field("speed", &GunBase::BulletSpd);
    Field("lifeTime", &GunBase::BulletLifeTime);
    Field("miss", &GunBase::RandomSize);
    Field("level", &GunBase::ClearBulletXAngle);
    Field("startHeight", &GunBase::FixBulletStartY);
    Field("spread", &GunBase::WaveShootAngle);
    Field("delay", &GunBase::ShootDelayTime);
    Field("prepareTime", &GunBase::ShootPrepareTime);
    Field("shootTime", &GunBase::ShootLastTime);
    Field("interval", &GunBase::ShootInterval);
    Field("endTime", &GunBase::EndActionLastTime);
    Operation("StartFire", &GunBase::StartFire);
    Operation("StopFire", &GunBase::StopFire);
}

void GunBase::OnStart() {
    if (!GunAtkSet.AtkFactorKey.empty()) {
        GunAtkSet.MasterAtkFactor = GameConfig::GetNumericalConfigValue(GunAtkSet.AtkFactorKey);
    }
}

void GunBase::OnDisable() {
    if (object->IsActiveInHierarchy()) return;
    // The burst has ended with the object.
    isFiring = isInAction = false;
}

void GunBase::SetMasterUnit(Ref<UnitBase> master) {
    masterUnit = master;
    if (!master) return;
    if (!timeComponent) timeComponent = object->GetOrAdd<TimeComponent>();
    timeComponent->ChangeTimeGroup(master->TimeComponent()->groupName);
}

float GunBase::DeltaTime() const { return timeComponent ? timeComponent->DeltaTime() : Time::Delta(); }

// --- A burst

void GunBase::StartFire() {
    if (!object->IsActiveInHierarchy()) return;
    if (!masterUnit) {
        Log::Error("枪类武器没有设置所有者,无法使用");
        return;
    }
    StopRoutine(burst);
    burst = StartRoutine(Burst());
}

Routine GunBase::Pass(float seconds) {
    for (float timer = DeltaTime(); !Time::HasCome(timer, seconds); timer += DeltaTime()) {
        co_await EndOfFrame();
    }
}

Routine GunBase::Burst() {
    isInAction = true;
    co_await Pass(ShootDelayTime);
    Prepare();
    co_await Pass(ShootPrepareTime);

    OnFireStarted();
    Sound::Post(gunStartFireAudio, object);
    isFiring = true;
    bool isWaveReady = true;
    float sinceWave = 0;
    for (float timer = 0; !Time::HasCome(timer, ShootLastTime);) {
        if (ShootEffectCreateType == ShootPosEffectCreateType::OnPerWave) FireBullectEffect();
        Sound::Post(bulletShootAudio, object);
        if (isWaveReady) FireWave(ShootNumPerWave);
        sinceWave += DeltaTime();
        timer += DeltaTime();
        isWaveReady = Time::HasCome(sinceWave, ShootInterval);
        if (isWaveReady) sinceWave -= ShootInterval;   // as many waves with long frames as with short ones
        co_await EndOfFrame();
    }
    isFiring = false;
    AllBulletFireEnd();

    co_await Pass(EndActionLastTime);
    isInAction = false;
    FireEnd();
}

void GunBase::Prepare() {
    OnFirePreparing();
    if (!GunStartEffect.empty()) {
        if (Ref<EffectBase> effect = EffectFactory::CreateEffect(GunStartEffect)) {
            effect->SetToTarget(Muzzle(), true);
            effect->object->LookAt(Position() + object->Forward());
        }
    }
    if (GunStartFxReActive) EngineExtendAPI::ReActive(GunStartFxReActive);
    Sound::Post(gunPrepareAudio, object);
}

void GunBase::FireWave(int count) {
    for (int index = 0; index < count; ++index) {
        if (ShootEffectCreateType == ShootPosEffectCreateType::OnPerBullet) FireBullectEffect();
        FireBullet(index);
    }
}

Ref<BulletBase> GunBase::FireOneRoundBulletNow(bool limitOneBullet) {
    if (ShootEffectCreateType == ShootPosEffectCreateType::OnPerWave) FireBullectEffect();
    Sound::Post(bulletShootAudio, object);
    FireWave(limitOneBullet ? std::min(1, ShootNumPerWave) : ShootNumPerWave);
    return lastBullet;
}

void GunBase::FireBullectEffect() {
    if (ShootFxReActive) EngineExtendAPI::ReActive(ShootFxReActive);
    if (ShootPosEffectType.empty()) return;
    Ref<EffectBase> effect = EffectFactory::CreateEffect(ShootPosEffectType);
    if (!effect) return;
    effect->SetToTarget(Muzzle(), ShootPosEffectAsChild);
    auto time = effect->object->GetOrAdd<AdvanceTimeComponent>();
    time->ChangeTimeGroup(timeComponent ? timeComponent->GetTimeGroup().GroupName() : "");
    effect->SetTimeComponent(time);
}

void GunBase::AllBulletFireEnd() {
    if (ShootFxReActive) ShootFxReActive->SetActive(false);
}

// --- A bullet

Ref<SceneObject> GunBase::Muzzle() const { return ShootPos ? ShootPos : Ref<SceneObject>(object); }

Vec3 GunBase::DirectionOf(int index) {
    Vec3 direction = GetShootTransofrm()->Forward();
    if (ShootNumPerWave < 2 || WaveShootAngle <= 0) return direction;
    float share = static_cast<float>(index) / static_cast<float>(ShootNumPerWave - 1);
    return AngleAxis(WaveShootAngle * (share - 0.5f), Up) * direction;
}

void GunBase::FireBullet(int index) {
    OnBeforeBulletFire();
    Vec3 aim = DirectionOf(index) * DistanceOnRandom + Random::InSphere() * RandomSize;
    Ref<BulletBase> bullet =
        BulletManager::CreateBullet(BulletType, GetShootTransofrm()->Position(), LookRotation(aim));
    if (ClearBulletXAngle) {
        Vec3 angles = bullet->object->Euler();
        bullet->object->SetEuler({0, angles.y, angles.z});
    }
    if (FixBulletStartY != 0) {
        Vec3 place = bullet->Position();
        bullet->SetPosition({place.x, FixBulletStartY, place.z}, false);
    }
    bullet->SetLifeTime(BulletLifeTime).SetBaseSpeed(BulletSpd);
    bullet->SetIn(masterUnit, bullet->object->Forward());
    SetDamage(*bullet);
    if (masterUnit->IsPlayerUnit()) OnPlayerShot(*bullet);
    OnBulletFired(bullet);
    lastBullet = bullet;
    Sound::Post(bulletBirthAudio, object);
}

void GunBase::OnPlayerShot(BulletBase& bullet) {
    if (auto* ofDrone = dynamic_cast<RenaBullet*>(&bullet)) {
        ofDrone->forceSetCritDamage = Rena::IsForcedCritical();
    }
    if (!dynamic_cast<Bullet_SingleTargetRena*>(&bullet)) PlayerInputManager::SetVibration(0.6f, 0.08f, 0, 1);
}

void GunBase::SetDamage(BulletBase& bullet) {
    DamageData& damage = bullet.DamageDataSet;
    if (OverrideDefaultBulletDamage) {
        AttackMaterial material = damage.AtkMaterial;
        damage = BulletDamageData.Clone();
        damage.AtkMaterial = material;
    }
    if (!GunAtkSet.UpdateDamageWithMasterAtk) return;
    float total = GunAtkSet.MasterAtkFactor * static_cast<float>(masterUnit->UnitStatus().AttackMax);
    int bullets = GunAtkSet.IsSingleBulletDamageCalculate ? 1 : GetMaxBulletNum();
    damage.Damage = RoundHalfToEven(total / static_cast<float>(bullets));
}

// The first wave comes whatever the interval is.
int GunBase::GetMaxBulletNum() const {
    return std::max(1, Ceiling(ShootLastTime / ShootInterval)) * ShootNumPerWave;
}

void GunBase::SetDamageByPlayerControl(int dam, bool isTotalDamage) {
    OverrideDefaultBulletDamage = true;
    GunAtkSet.UpdateDamageWithMasterAtk = false;
    auto damage = static_cast<float>(dam);
    BulletDamageData.Damage =
        isTotalDamage ? RoundHalfToEven(damage / static_cast<float>(GetMaxBulletNum())) : dam;
}
