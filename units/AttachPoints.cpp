#include "units/AttachPoints.h"

#include "engine/Component.h"

REGISTER_RECORD(AttachPoints) {
    Field("chest", &AttachPoints::Chest);
    Field("origin", &AttachPoints::Origin);
    Field("head", &AttachPoints::head);
    Field("overhead", &AttachPoints::Overhead);
}

void AttachPoints::DefaultSet(Ref<SceneObject> place) { Overhead = Chest = Origin = place; }

void AttachPoints::CheckNullAndAutoSet(Ref<SceneObject> place) {
    for (Ref<SceneObject>* point : {&Chest, &Origin, &Overhead, &head}) {
        if (!*point) *point = place;
    }
}
