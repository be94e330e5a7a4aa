#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

// On a camera: the pointer also meets the colliders that this camera sees, wherever no UI lies before
// them. Their objects get pointer events like those of the UI.
class ScenePicker : public Component {
public:
    LayerMask layers;

    // The nearest object under the point, through the pickers that are on.
    static Ref<SceneObject> FindUnder(const Vec2& screenPoint);

    void OnEnable() override;
    void OnDisable() override;
};
