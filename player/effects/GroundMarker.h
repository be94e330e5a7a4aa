#pragma once

#include "engine/Component.h"

// Helps to find somebody from afar: a mark on the ground below, beside a MeshRenderer. It grows with the
// distance to the camera, so that it always looks equally large, and is not seen from near.
class GroundMarker : public Component {
public:
    float from = 12, to = 20;   // distances at which it begins to show and is fully there
    float height = 0.04f;       // over the ground

    void OnCreate() override;
    void OnLateUpdate() override;

private:
    float alpha = 1;
};
