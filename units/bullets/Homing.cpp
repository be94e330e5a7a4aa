#include "units/bullets/Homing.h"

#include "engine/tween/Curve.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"

#include <cmath>

void Homing::Steer(BulletBase& bullet, const Curve& followCurve) {
    if (!bullet.TargetUnit) return;
    Vec3 way = bullet.TargetUnit->AttachPoints.Chest->Position() - bullet.Position();
    runTime += Time::Delta();
    if (way == Zero) return;
    // The curve was drawn for 60 frames a second; longer ones turn it as far.
    const float left = std::pow(1 - Clamp01(followCurve.At(runTime)), Time::Delta() * 60);
    SceneObject& object = *bullet.object;
    object.SetRotation(Slerp(object.Rotation(), LookRotation(way), 1 - left));
}
