#pragma once

#include "units/UnitBase.h"

// A unit that fights for another one.
class SummonedUnitBase : public UnitBase {
public:
    Ref<UnitBase> Master() const { return master; }
    void SetMaster(Ref<UnitBase> unit);

    virtual void OnMasterChanged();   // takes the master's side
    virtual void OnBeSummoned() {}    // in its first frame

    void OnStart() override;

private:
    Ref<UnitBase> master;
};

namespace SummonManager {

Ref<SummonedUnitBase> SummonUnit(Ref<UnitBase> master, Ref<SceneObject> original, const Vec3& position);

}   // namespace SummonManager
