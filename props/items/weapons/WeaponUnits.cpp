#include "props/items/weapons/WeaponUnits.h"

#include "core/util/CommonUtil.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(ThermalHoleSkillUnit) {
    Field("fireFX", &ThermalHoleSkillUnit::fireFX);
    Field("cone", &ThermalHoleSkillUnit::coneCollider);
}
REGISTER_COMPONENT(I1BossThrowPlasmaSkillUnit) {
    Field("laserFX", &I1BossThrowPlasmaSkillUnit::laserFX);
    Field("chargeFX", &I1BossThrowPlasmaSkillUnit::chargeFX);
}
REGISTER_COMPONENT(LandminePlacerSkillUnit) {
    Field("mine", &LandminePlacerSkillUnit::landminePrefab);
    Field("place", &LandminePlacerSkillUnit::placePoint);
}

void ThermalHoleSkillUnit::StartWork() {
    constexpr float GrowTime = 0.5f;
    DamageSkillUnitBase::StartWork();
    fireFX->SetActive(true);
    Tween::ScaleTo(coneCollider, 1, GrowTime).From(Vec3(0.01f));
    DoAttack("Fire");
}

void ThermalHoleSkillUnit::StopWork() {
    DamageSkillUnitBase::StopWork();
    StopAttack("Fire");
    fireFX->SetActive(false);
}

void I1BossThrowPlasmaSkillUnit::StartWork() {
    DamageSkillUnitBase::StartWork();
    if (!std::exchange(m_HasDoLaser, true)) StartRoutine(DoLaser());
}

Routine I1BossThrowPlasmaSkillUnit::DoLaser() {
    constexpr float WindUp = 0.35f, Flight = 0.3f, Charge = 0.3f, Burn = 5, CoolDown = 2;   // scaled seconds
    constexpr float Reach = 5, Height = 0.3f;
    Get<Collider>()->SetEnabled(false);
    co_await Seconds(WindUp);

    const SceneObject& master = *MasterUnit->object;
    object->SetParent(nullptr);
    object->SetRotation(master.Rotation());
    Get<Collider>()->SetEnabled(true);
    Vec3 place = Flat(master.Position() + master.Forward() * Reach) + Up * Height;
    ParabolaMovementUtil::MoveByTime(object, Position(), place, Flight, true);
    co_await Seconds(Flight);

    Get<Body>()->velocity = Zero;
    chargeFX->SetActive(true);
    co_await Seconds(Charge);

    laserFX->SetActive(true);
    DoAttack("Laser");
    co_await Seconds(Burn);

    laserFX->SetActive(false);
    chargeFX->SetActive(false);
    StopAttack("Laser");
    co_await Seconds(CoolDown);

    isWorking = false;
    Hide();
    WorkEnd();
}

void LandminePlacerSkillUnit::StartWork() {
    constexpr float Delay = 0.8f;   // scaled seconds
    SimpleSkillUnitBase::StartWork();
    placing = StartRoutine(CommonUtil::DelayDoAction(Delay, [this] {
        Instantiate(landminePrefab, placePoint->Position(), placePoint->Rotation());
        Sound::Post("Play_Item_Clank", object);
    }));
}

void LandminePlacerSkillUnit::StopWork() {
    SimpleSkillUnitBase::StopWork();
    StopRoutine(placing);
}
