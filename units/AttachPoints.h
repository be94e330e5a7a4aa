#pragma once

#include "engine/Ref.h"
#include "engine/SceneObject.h"

// Named places of a unit's body: hits flash at the chest, auras lie at the origin, marks hang overhead.
struct AttachPoints {
    Ref<SceneObject> Chest, Origin, head, Overhead;

    // All but the head.
    void DefaultSet(Ref<SceneObject> place);
    void CheckNullAndAutoSet(Ref<SceneObject> place);
};
