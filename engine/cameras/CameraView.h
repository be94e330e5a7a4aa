#pragma once

#include "engine/Math.h"

// What a camera shows: where it stands, how much it sees and how much it is shaken.
struct CameraView {
    Vec3 position{0};
    Quat rotation = NoRotation;
    float fieldOfView = 40;
    float orthographicSize = 5;

    Vec3 sway{0};   // units to each side, along the camera's own axes
    Vec3 turn{0};   // degrees about them
    float shakeFrequency = 0;

    // From a (t = 0) to b (t = 1).
    static CameraView Mix(const CameraView& a, const CameraView& b, float t);
    // The same view as it is thrown about at one moment of its shake.
    CameraView Shaken(float phase) const;
};

// What virtual cameras need to know for one update.
struct CameraFrame {
    float delta = 0;            // seconds on the brain's clock
    float aspect = 16.0f / 9;   // width of the picture by its height
    bool isCut = false;         // nothing that was seen before has to be followed smoothly
};
