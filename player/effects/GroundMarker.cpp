#include "player/effects/GroundMarker.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"

REGISTER_COMPONENT(GroundMarker) {
    Field("from", &GroundMarker::from);
    Field("to", &GroundMarker::to);
    Field("height", &GroundMarker::height);
}

void GroundMarker::OnLateUpdate() {
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Vec3 place = object->Parent()->Position();
    float distance = Distance(camera->Position(), place);
    for (const Ref<MeshRenderer>& mesh : object->GetAll<MeshRenderer>()) mesh->SetShown(distance > from);
    object->SetPosition({place.x, height, place.z});
    object->SetLocalScale(Vec3(std::max(distance / to, 1.0f)));
}
