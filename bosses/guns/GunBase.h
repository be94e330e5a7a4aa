#pragma once

#include "bosses/guns/WeaponBase.h"
#include "engine/Event.h"
#include "units/damage/DamageData.h"

#include <string>

class BulletBase;
class TimeComponent;
class UnitBase;

// How often the flash at the muzzle is made: for every bullet, or on every frame of the shooting.
enum class ShootPosEffectCreateType { OnPerBullet = 0, OnPerWave = 1 };

// How the attack of a gun's owner makes the damage of its bullets.
struct GunAtkSet {
    bool UpdateDamageWithMasterAtk = false;
    bool IsSingleBulletDamageCalculate = false;   // otherwise a whole burst shares the damage
    float MasterAtkFactor = 0;
    std::string AtkFactorKey;   // of a numerical value that replaces the factor
};

// Fires bursts: a delay, a preparation, waves of bullets at even intervals, an end. All of it on the time
// group of its owner.
//
//     "GunBase": { "bullet": "EnergyBolt", "perWave": 3, "spread": 40, "interval": 0.5 }
class GunBase : public WeaponBase {
public:
    // --- Damage. Without an override the bullet's own template counts.
    bool OverrideDefaultBulletDamage = false;
    DamageData BulletDamageData;
    ::GunAtkSet GunAtkSet;

    // --- Sounds and flashes; templates by name
    std::string bulletBirthAudio;   // each bullet
    std::string bulletShootAudio;   // each frame of the shooting
    std::string gunPrepareAudio, gunStartFireAudio;
    std::string GunStartEffect;   // when the preparation begins
    Ref<SceneObject> GunStartFxReActive;
    std::string ShootPosEffectType;
    Ref<SceneObject> ShootFxReActive;
    bool ShootPosEffectAsChild = false;
    ShootPosEffectCreateType ShootEffectCreateType = ShootPosEffectCreateType::OnPerWave;

    // --- Bullets
    Ref<SceneObject> ShootPos;   // the gun itself when there is none
    std::string BulletType;      // a template of the bullet pool
    int ShootNumPerWave = 4;
    float BulletSpd = 40;   // units a second
    float BulletLifeTime = 1;
    float RandomSize = 0.5f;          // how far a bullet may miss, ten units away
    bool ClearBulletXAngle = false;   // they fly level
    float FixBulletStartY = 0;        // the height they start at, unless 0
    float WaveShootAngle = 0;         // the degrees over which a wave is spread

    // --- Seconds
    float ShootDelayTime = 0;
    float ShootPrepareTime = 0;
    float ShootLastTime = 1;
    float ShootInterval = 0.05f;
    float EndActionLastTime = 0;

    Event<> OnFirePreparing, OnFireStarted, OnBeforeBulletFire, OnFireEnd;
    Event<Ref<BulletBase>> OnBulletFired;

    static constexpr float DistanceOnRandom = 10;

    Ref<UnitBase> MasterUnit() const { return masterUnit; }
    // The gun joins the unit's time group.
    void SetMasterUnit(Ref<UnitBase> master);

    virtual void StartFire();               // a burst from its beginning
    void StopFire() { isFiring = false; }   // says so only: a burst runs to its end
    bool IsFiring() const { return isFiring; }
    bool IsInFireAction() const { return isInAction; }
    // One wave, outside any burst. Gives the last bullet.
    Ref<BulletBase> FireOneRoundBulletNow(bool limitOneBullet);
    Ref<BulletBase> LastBullet() const { return lastBullet; }
    int GetMaxBulletNum() const;   // of a whole burst
    void SetDamageByPlayerControl(int dam, bool isTotalDamage);

    virtual Ref<SceneObject> GetShootTransofrm() { return Muzzle(); }
    virtual void FireBullet(int index);
    virtual void FireBullectEffect();
    virtual void AllBulletFireEnd();
    virtual void FireEnd() { OnFireEnd(); }

    void OnStart() override;
    void OnDisable() override;

protected:
    float DeltaTime() const;   // of the gun's time group
    void SetDamage(BulletBase& bullet);

    Ref<BulletBase> lastBullet;

private:
    Routine Burst();
    Routine Pass(float seconds);   // of the gun's time group
    void Prepare();
    void FireWave(int count);
    void OnPlayerShot(BulletBase& bullet);
    Ref<SceneObject> Muzzle() const;
    Vec3 DirectionOf(int index);

    Ref<UnitBase> masterUnit;
    Ref<TimeComponent> timeComponent;
    RoutineHandle burst;
    bool isFiring = false;
    bool isInAction = false;
};
