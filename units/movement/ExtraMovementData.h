#pragma once

#include "engine/Math.h"
#include "engine/tween/Curve.h"

struct UnitDamageInfo;

// ByDistance: the curve is the share of the way that is covered, over the time. ByTime: a factor on the
// speed.
enum class CureveControlType { ByDistance = 0, ByTime = 1 };

enum class PushDirectionType {
    OtherSet = 0,   // as it was given
    FromDamageSourceToTarget = 1,
    FromDamageSourceToTargetWithZeroY = 2,
    DamageSourceForward = 3,
};

// A push, dash or lunge as data.
struct ExtraMovementData {
    ::CureveControlType CureveControlType = ::CureveControlType::ByTime;
    Curve MovementCureve = Curve::EaseInOut(0, 1, 1, 0);
    float LastTime = 0;   // seconds; by time, less than 0 is endless
    float DelayTime = 0;
    float MovementDis = 0;   // by distance
    float BaseSpeed = 0;     // by time, units a second

    bool IsValid() const { return LastTime > 0 && (MovementDis > 0 || BaseSpeed > 0); }
};

// How a hit pushes its target.
struct DamageHitExtraMovementData : ExtraMovementData {
    Vec3 PushDirection{0};
    bool UseIt = false;
    ::PushDirectionType PushDirectionType = ::PushDirectionType::OtherSet;

    bool IsValid() const { return UseIt && ExtraMovementData::IsValid(); }
    void CalculateDirection(const UnitDamageInfo& info);
};

// How a hit throws its target into the air.
struct HitFlyData {
    Vec3 HitFlyVector{0};   // what CalculateHitFlyVector has found
    bool UseIt = false;
    PushDirectionType HitFlyGroundDirection = PushDirectionType::FromDamageSourceToTargetWithZeroY;
    float FlyAngleBetweenGround = 30;   // degrees
    float HitFlyPower = 20;

    bool IsValid() const { return UseIt && HitFlyVector != Vec3(0); }
    void CalculateHitFlyVector(const UnitDamageInfo& info);
};
