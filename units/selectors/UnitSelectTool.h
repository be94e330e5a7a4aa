#pragma once

#include "units/UnitBase.h"
#include "units/selectors/LimitUnitForceSet.h"

// Finds units around a point at once, without colliders of one's own. No limits: any living unit.
namespace UnitSelectTool {

std::vector<Ref<UnitBase>> SelectAliveUnitInSphere(const Vec3& oriPosition, float radius,
                                                   const LimitUnitForceSet* limits = nullptr);
Ref<UnitBase> GetClosestUnitInSphere(const Vec3& oriPosition, float radius, const LimitUnitForceSet* limits,
                                     bool includeVictim);
Ref<UnitBase> GetRandomUnitInSphere(const Vec3& oriPosition, float radius, const LimitUnitForceSet* limits);
Ref<UnitBase> GetRandomBossUnitInSphere(const Vec3& oriPosition, float radius,
                                        const LimitUnitForceSet* limits);

}   // namespace UnitSelectTool
