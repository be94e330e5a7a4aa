#pragma once

#include "engine/cameras/bodies/CameraBody.h"

class DollyTrack;

// Rides on a track; the game moves it along.
class DollyBody : public CameraBody {
public:
    Ref<DollyTrack> track;
    float position = 0;   // 0 to 1

    DollyBody() { damping = Zero; }
    void Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) override;
};
