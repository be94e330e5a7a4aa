#pragma once

#include "engine/cameras/CameraBlender.h"

class VirtualCamera;

// One camera of a list and how it is shown.
struct BlendStep {
    Ref<VirtualCamera> camera;
    float blend = 1;   // seconds from the one before
    float hold = 0;    // seconds from then to the next
};

// Shows several virtual cameras below it one after another, from the first each time it is switched on.
// To the others it is one camera.
class BlendListCamera : public CandidateCamera {
public:
    std::vector<BlendStep> steps;
    bool loops = false;   // else it stays at the last

protected:
    CameraView Move(const CameraFrame& frame) override;

private:
    CameraBlender blender;
    size_t at = 0;
    float passed = 0;   // seconds since the present step began
};
