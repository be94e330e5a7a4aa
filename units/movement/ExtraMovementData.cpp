#include "units/movement/ExtraMovementData.h"

#include "engine/Type.h"
#include "units/UnitBase.h"
#include "units/damage/DamagebleGameObj.h"
#include "units/damage/UnitDamageInfo.h"

#include <cmath>

REGISTER_ENUM(CureveControlType) {
    Member("ByDistance", CureveControlType::ByDistance);
    Member("ByTime", CureveControlType::ByTime);
}

REGISTER_ENUM(PushDirectionType) {
    Member("OtherSet", PushDirectionType::OtherSet);
    Member("FromDamageSourceToTarget", PushDirectionType::FromDamageSourceToTarget);
    Member("FromDamageSourceToTargetWithZeroY", PushDirectionType::FromDamageSourceToTargetWithZeroY);
    Member("DamageSourceForward", PushDirectionType::DamageSourceForward);
}

REGISTER_RECORD(ExtraMovementData) {
    Field("control", &ExtraMovementData::CureveControlType);
    Field("curve", &ExtraMovementData::MovementCureve);
    Field("time", &ExtraMovementData::LastTime);
    Field("delay", &ExtraMovementData::DelayTime);
    Field("distance", &ExtraMovementData::MovementDis);
    Field("speed", &ExtraMovementData::BaseSpeed);
}

REGISTER_RECORD(DamageHitExtraMovementData) {
    Field("direction", &DamageHitExtraMovementData::PushDirection);
    Field("use", &DamageHitExtraMovementData::UseIt);
    Field("directionFrom", &DamageHitExtraMovementData::PushDirectionType);
}

REGISTER_RECORD(HitFlyData) {
    Field("vector", &HitFlyData::HitFlyVector);
    Field("use", &HitFlyData::UseIt);
    Field("directionFrom", &HitFlyData::HitFlyGroundDirection);
    Field("angle", &HitFlyData::FlyAngleBetweenGround);
    Field("power", &HitFlyData::HitFlyPower);
}

// The direction in which a hit drives its target; `given` when nothing of the hit decides it.
static Vec3 HitDirection(PushDirectionType type, const UnitDamageInfo& info, const Vec3& given) {
    if (type == PushDirectionType::OtherSet || !info.DamageSource) return given;
    if (type == PushDirectionType::DamageSourceForward) return info.DamageSource->object->Forward();
    if (!info.DamagedUnit) return given;
    Vec3 way = info.DamagedUnit->Position() - info.DamageSource->Position();
    return Normalized(type == PushDirectionType::FromDamageSourceToTargetWithZeroY ? Flat(way) : way);
}

void DamageHitExtraMovementData::CalculateDirection(const UnitDamageInfo& info) {
    PushDirection = HitDirection(PushDirectionType, info, PushDirection);
}

void HitFlyData::CalculateHitFlyVector(const UnitDamageInfo& info) {
    Vec3 way = Flat(HitDirection(HitFlyGroundDirection, info, Zero));
    way.y = Length(way) * std::tan(FlyAngleBetweenGround * DegToRad);
    HitFlyVector = Normalized(way) * HitFlyPower;
}
