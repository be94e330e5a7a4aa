#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

// Keeps an effect where the line ahead of its object meets something: an aiming dot, the end of a beam.
class CollisionPointEffectController : public Component {
public:
    LayerMask layerMask;
    Ref<SceneObject> effectGO;
    float offset = 0;   // above that point

    void OnStep() override;
    void OnDisable() override;
};
