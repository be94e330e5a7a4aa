#include "engine/Standstill.h"

#include "engine/ResetAtStop.h"
#include "engine/SceneObject.h"
#include "engine/physics/core/Space.h"

#include <unordered_set>
#include <utility>

namespace Standstill {
namespace {
std::unordered_set<const SceneObject*> held;
const ResetAtStop reset{held, isAnywhere};   // a new run begins with time for all
}   // namespace

void Set(const std::vector<Ref<SceneObject>>& objects) {
    std::unordered_set<const SceneObject*> before = std::exchange(held, {});
    for (const Ref<SceneObject>& object : objects) {
        if (object) held.insert(object.Get());
    }
    isAnywhere = !held.empty();
    for (const SceneObject* object : before) {
        if (!Holds(object)) Physics::space.MarkBelow(*object);
    }
}

bool IsAmong(const SceneObject* object) {
    for (; object; object = object->Parent()) {
        if (held.contains(object)) return true;
    }
    return false;
}

void Forget(const SceneObject* object) { held.erase(object); }

}   // namespace Standstill
