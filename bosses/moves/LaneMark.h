#pragma once

#include "engine/SceneObject.h"
#include "engine/Templates.h"

// Warns for some seconds of a way that the boss is going to take: with a copy of a mark that is one unit long.
inline Ref<SceneObject> MarkLane(Ref<SceneObject> original, const Vec3& from, const Vec3& to, float seconds) {
    constexpr float Overshoot = 2;   // his body is longer than a point
    Ref<SceneObject> mark = Instantiate(original, (from + to) / 2.0f, LookRotation(to - from));
    mark->SetLocalScale(mark->LocalScale() * Vec3(1, 1, Distance(from, to) + Overshoot));
    mark->DestroyAfter(seconds);
    return mark;
}
