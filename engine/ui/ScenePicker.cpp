/*
 * Finds the scene object under a screen point by casting a ray through the camera of each enabled
 * picker.
 */
#include "engine/ui/ScenePicker.h"

#include "engine/graphics/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

REGISTER_COMPONENT(ScenePicker) { Field("layers", &ScenePicker::layers); }

static std::vector<Ref<ScenePicker>> pickers;

void ScenePicker::OnEnable() { pickers.push_back(this); }
void ScenePicker::OnDisable() { std::erase(pickers, Ref<ScenePicker>(this)); }

Ref<SceneObject> ScenePicker::FindUnder(const Vec2& screenPoint) {
    // Pickers are asked in the order they were enabled, and the first hit wins; distances are not
    // compared between cameras.
    for (const Ref<ScenePicker>& picker : pickers) {
        Ref<Camera> camera = picker ? picker->Get<Camera>() : nullptr;
        if (!camera || !camera->IsRunning()) continue;
        ViewRay ray = camera->RayThrough(screenPoint);
        RayHit hit =
            Physics::Raycast(ray.origin, ray.direction, camera->farPlane, picker->layers, Triggers::Include);
        if (hit) return hit.collider->object;
    }
    return nullptr;
}
