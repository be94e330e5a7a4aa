#pragma once

#include <optional>

// Counts full turns about the vertical. Turning back begins anew.
class SpinDetector {
public:
    void Start(float yaw);
    void Stop() { isOn = false; }
    bool IsOn() const { return isOn; }
    float TurnedInAir() const { return turnedInAir; }   // degrees either way since the start

    // Once a frame, in degrees. When a full turn is complete, tells whether it went toward greater angles.
    std::optional<bool> Update(float yaw, bool isInAir);

private:
    bool isOn = false;
    bool isIncreasing = false;   // in the last frame
    float lastYaw = 0;
    float turned = 0;   // one way, signed
    float turnedInAir = 0;
};
