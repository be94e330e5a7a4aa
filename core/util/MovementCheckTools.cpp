/*
 * Sweeps a box from a capsule towards a place and logs the box's half size and the hits that pass
 * a filter. The result does not depend on what was hit.
 */
#include "core/util/MovementCheckTools.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Log.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"

bool MovementCheckTools::CheckPathToTarget(Ref<CapsuleCollider> collider, const Vec3& targetPosition,
                                           float offsetY) {
    Vec3 from = collider->Position(), way = targetPosition - from, direction = Normalized(way);
    float radius = collider->Radius();
    // The sweep starts one radius ahead and is two radii shorter than the way: over 10 units with
    // radius 0.5 the box's center goes from 0.5 to 9.5.
    Vec3 halfSize{radius, collider->Height() / 2 - offsetY, radius};
    Log::Info(halfSize.x, ", ", halfSize.y, ", ", halfSize.z);
    // Nearest first.
    std::vector<RayHit> hits =
        Physics::SweepBox(from + direction * radius, halfSize, LookRotation(direction), direction,
                          Length(way) - 2 * radius, Layers::All, Triggers::Ignore);
    for (const RayHit& hit : hits) {
        SceneObject* object = hit.collider->object;
        // Reports only objects with the default tag, and not the body itself.
        if (object->Tag() != TagLayerConfig::DefaultTag || object == collider->object) continue;
        Log::Info(object->Name(), " :", hit.point.x, ", ", hit.point.y, ", ", hit.point.z);
    }
    return true;
}
