#include "player/effects/GroundMarker.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(GroundMarker) {
    Field("from", &GroundMarker::from);
    Field("to", &GroundMarker::to);
    Field("height", &GroundMarker::height);
}

void GroundMarker::OnCreate() { alpha = Get<MeshRenderer>()->Alpha(); }

void GroundMarker::OnLateUpdate() {
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Vec3 place = object->Parent()->Position();
    float distance = Distance(camera->Position(), place);
    float shown = Clamp01((distance - from) / (to - from));
    Ref<MeshRenderer> renderer = Get<MeshRenderer>();
    renderer->SetShown(shown > 0);
    if (shown <= 0) return;
    renderer->SetAlpha(alpha * shown);
    object->SetPosition({place.x, height, place.z});
    object->SetLocalScale(Vec3(std::max(distance / to, 1.0f)));
}
