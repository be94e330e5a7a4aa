#pragma once

#include "engine/Component.h"

// Beside a virtual camera that shows the winner: when that comes on, it turns to where the winner stands in front
// and the fallen boss lies behind.
class VictoryCamera : public Component {
public:
    float arenaRadius = 21;   // the camera stays inside

    void OnUpdate() override;

private:
    void Turn() const;

    bool wasOn = false;
};
