/*
 * Runs a mine from its first contact to its removal, and lets a boss part lay such mines. The
 * trigger's event leads through a check of sides to one timed routine, which warns, strikes and
 * clears the object away. A flag set by that routine keeps later contacts from starting it again.
 */
#include "bosses/skybastion/I1BossLandmine.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(I1BossLandmine) {
    Field("trigger", &I1BossLandmine::boomTrigger);
    Field("warningSound", &I1BossLandmine::warningAudio);
    Field("idleEffect", &I1BossLandmine::idleFX);
    Field("warningEffect", &I1BossLandmine::warningFX);
    Field("warningTime", &I1BossLandmine::boomDelay);
}
REGISTER_COMPONENT(I1BossLandminePlacer) {
    Field("place", &I1BossLandminePlacer::placePoint);
    Field("mine", &I1BossLandminePlacer::landminePrefab);
}

void I1BossLandmine::OnStart() {
    UnitCore::OnStart();
    // The handler must be in place before the refresh below, or the contacts it reports would go
    // unheard.
    boomTrigger->OnTriggerEnterEvent.Add(this, &I1BossLandmine::BoomTrigger_OnTriggerEnterEvent);
    boomTrigger->RefreshTrigger();   // somebody may stand on it already
    m_AtkActionController = object->GetBelow<AtkActionController>(Which::All);
    m_AtkActionController->SetIn(this);
    idleFX->SetActive(true);
}

bool I1BossLandmine::IsSetOffBy(const UnitBase& unit) const {
    // A mine of any other force is set off by nobody.
    if (UnitForce == ::UnitForce::Player) return unit.IsBossUnit;
    return UnitForce == ::UnitForce::Enemy && unit.IsPlayerUnit();
}

void I1BossLandmine::BoomTrigger_OnTriggerEnterEvent(Ref<Collider>, Ref<Collider> other) {
    Ref<UnitBase> unit = other->Get<UnitBase>();
    if (!m_HasBoom && unit && IsSetOffBy(*unit)) StartRoutine(DoBoom(boomDelay));
}

Routine I1BossLandmine::DoBoom(float delay) {
    constexpr float Smoke = 2;   // scaled seconds
    m_HasBoom = true;
    idleFX->SetActive(false);
    EngineExtendAPI::ReActive(warningFX);
    int warning = Sound::Post(warningAudio, object);
    co_await Seconds(delay);

    Sound::Stop(warning);
    warningFX->SetActive(false);
    StartDoAttack();
    // Only the model vanishes at the blast; the object stays 2 seconds more, since its hit box
    // goes with it.
    object->FindChild("Model")->SetActive(false);
    object->DestroyAfter(Smoke);
}

void I1BossLandmine::StartDoAttack() { m_AtkActionController->DoAtk("Boom"); }

void I1BossLandminePlacer::PlaceLandmine() {
    // Flat drops the height, so a mine lies at 0 however high the placer sits.
    if (IsAlive()) Instantiate(landminePrefab, Flat(placePoint->Position()));
}
