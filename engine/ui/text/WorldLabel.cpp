#include "engine/ui/text/WorldLabel.h"

#include "engine/graphics/Camera.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(WorldLabel) {
    Field("target", &WorldLabel::target);
    Field("offset", &WorldLabel::offset);
}

void WorldLabel::OnCreate() { label = object->GetOrAdd<Label>(); }

void WorldLabel::Follow() {
    if (target) object->SetPosition(target->Position() + offset);
    // Parallel to the screen, so that the letters stand upright at its sides too.
    if (Ref<Camera> camera = Camera::Main()) object->SetRotation(camera->object->Rotation());
}
