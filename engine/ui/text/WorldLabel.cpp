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
    // Seen from the front, the text's own forward direction leads away from the viewer.
    if (Ref<Camera> camera = Camera::Main()) object->SetForward(Position() - camera->Position());
}
