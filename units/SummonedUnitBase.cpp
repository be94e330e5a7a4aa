/*
 * Creates a unit for a master and copies the master's force into it at the moment the master is
 * set or replaced.
 */
#include "units/SummonedUnitBase.h"

#include "engine/Templates.h"

REGISTER_COMPONENT(SummonedUnitBase) {}

void SummonedUnitBase::SetMaster(Ref<UnitBase> unit) {
    if (unit == master) return;
    master = unit;
    OnMasterChanged();
}

void SummonedUnitBase::OnMasterChanged() {
    // With a null master the unit keeps the force it last had.
    if (master) SetUnitForce(master->UnitForce);
}

void SummonedUnitBase::OnStart() {
    UnitBase::OnStart();
    OnBeSummoned();
}

Ref<SummonedUnitBase> SummonManager::SummonUnit(Ref<UnitBase> master, Ref<SceneObject> original,
                                                const Vec3& position) {
    Ref<SummonedUnitBase> unit = Instantiate<SummonedUnitBase>(original, position);
    if (unit) unit->SetMaster(master);
    return unit;
}
