#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

// Templates are objects that stand ready to be copied. They are files below assets/templates: one object
// {} named after the file, or a list [] of small ones with their own names. Each is found by its name or
// by its path ("UIPrefabs/HomePanel").
namespace Templates {

// The original itself, never active. Absent and logged once when there is none.
Ref<SceneObject> Find(const std::string& name);
bool Has(const std::string& name);
std::vector<std::string> Names();

// For the frame loop: forgets all originals.
void Clear();

}   // namespace Templates

// A copy of a template or of any live object, awake when this returns. A copy of an inactive original
// stays inactive.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, const Vec3& position,
                             const Quat& rotation = NoRotation, Ref<SceneObject> parent = nullptr);
// With the original's own local pose.
Ref<SceneObject> Instantiate(Ref<SceneObject> original, Ref<SceneObject> parent = nullptr);
// An unknown name gives none and a log line.
Ref<SceneObject> Instantiate(const std::string& name, const Vec3& position, const Quat& rotation = NoRotation,
                             Ref<SceneObject> parent = nullptr);
Ref<SceneObject> Instantiate(const std::string& name, Ref<SceneObject> parent = nullptr);
// A copy of one component on another object.
Ref<Component> CopyComponent(Ref<Component> original, Ref<SceneObject> target);

template <class T, class Original, class... Place>
Ref<T> Instantiate(const Original& original, const Place&... place) {
    Ref<SceneObject> made = Instantiate(original, place...);
    return made ? made->Get<T>() : nullptr;
}
