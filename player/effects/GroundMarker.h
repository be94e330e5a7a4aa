#pragma once

#include "engine/Component.h"

// Helps to find somebody from afar: the meshes beside it lie on the ground below him. They grow with the distance to
// the camera, so that they always look equally large, and are not seen from near.
class GroundMarker : public Component {
public:
    float from = 12;        // the camera's distance at which it begins to show
    float to = 20;          // and up to which it has its own size
    float height = 0.04f;   // over the ground

    void OnLateUpdate() override;
};
