#pragma once

#include "engine/Component.h"

// Beside a virtual camera that shows the winner: when that comes on, it turns to where the fallen boss lies
// behind the winner, and then sways a little.
class VictoryCamera : public Component {
public:
    float arenaRadius = 21;   // the camera stays inside
    float sway = 0;           // degrees to either side, to and fro all the time
    float swayTime = 16;      // seconds for once to and fro
    float high = 0;   // degrees by which it looks down more steeply at first, over a boss that still falls
    float comeDownTime = 3;   // seconds

    void OnUpdate() override;

private:
    void Turn();
    void StayInside();

    bool wasOn = false;
    float pitch = 0, yaw = 0;
    float time = 0;   // seconds since it came on
};
