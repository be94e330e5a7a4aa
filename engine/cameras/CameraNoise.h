#pragma once

#include "engine/Component.h"

struct CameraView;

// Shakes the virtual camera on the same object; amplitude 0 keeps it still. Of several the strongest
// acts.
class CameraNoise : public Component {
public:
    float amplitude = 0;
    float frequency = 1;

    // What an amplitude of 1 means.
    Vec3 sway{0.25f, 0.25f, 0};    // units along the camera's axes
    Vec3 turn{1.2f, 1.2f, 1.6f};   // degrees about them

    // Writes the strongest noise of the object into the view.
    static void Apply(const SceneObject& object, CameraView& view);
};
