#include "units/selectors/UnitSelectTool.h"

#include "core/util/EngineExtensions.h"
#include "engine/Random.h"

#include <algorithm>
#include <unordered_set>

namespace UnitSelectTool {

static Ref<UnitBase> RandomOf(const std::vector<Ref<UnitBase>>& units) {
    return units.empty() ? nullptr : Random::Pick(units);
}

std::vector<Ref<UnitBase>> SelectAliveUnitInSphere(const Vec3& oriPosition, float radius,
                                                   const LimitUnitForceSet* limits) {
    std::vector<Ref<UnitBase>> units;
    std::unordered_set<UnitBase*> seen;
    for (const Ref<Collider>& collider : Physics::OverlapSphere(oriPosition, radius)) {
        Ref<UnitBase> unit = EngineExtensions::TryGetUnitFromCollider(collider);
        if (!unit || !unit->IsAlive() || !seen.insert(unit.Get()).second) continue;
        if (!limits || limits->CheckUnit(unit)) units.push_back(unit);
    }
    return units;
}

Ref<UnitBase> GetClosestUnitInSphere(const Vec3& oriPosition, float radius, const LimitUnitForceSet* limits,
                                     bool includeVictim) {
    Ref<UnitBase> closest;
    float shortest = 0;
    for (const Ref<UnitBase>& unit : SelectAliveUnitInSphere(oriPosition, radius, limits)) {
        if (!includeVictim && unit->UnitForce == UnitForce::Victim) continue;
        float distance = Distance(oriPosition, unit->Position());
        if (closest && distance >= shortest) continue;
        closest = unit;
        shortest = distance;
    }
    return closest;
}

Ref<UnitBase> GetRandomUnitInSphere(const Vec3& oriPosition, float radius, const LimitUnitForceSet* limits) {
    return RandomOf(SelectAliveUnitInSphere(oriPosition, radius, limits));
}

Ref<UnitBase> GetRandomBossUnitInSphere(const Vec3& oriPosition, float radius,
                                        const LimitUnitForceSet* limits) {
    std::vector<Ref<UnitBase>> units = SelectAliveUnitInSphere(oriPosition, radius, limits);
    std::erase_if(units, [](const Ref<UnitBase>& unit) { return !unit->IsBossUnit; });
    return RandomOf(units);
}

}   // namespace UnitSelectTool
