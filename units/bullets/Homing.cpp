#include "units/bullets/Homing.h"

#include "engine/tween/Curve.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"

void Homing::Steer(BulletBase& bullet, const Curve& followCurve) {
    if (!bullet.TargetUnit) return;
    Vec3 way = bullet.TargetUnit->AttachPoints.Chest->Position() - bullet.Position();
    runTime += Time::Delta();
    if (way == Zero) return;
    SceneObject& object = *bullet.object;
    object.SetRotation(Slerp(object.Rotation(), LookRotation(way), Clamp01(followCurve.At(runTime))));
}
