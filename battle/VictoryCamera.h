#pragma once

#include "engine/Component.h"

// Beside a virtual camera that shows the winner: when that comes on, it turns to where the fallen boss lies
// behind the winner, or to the winner's face.
class VictoryCamera : public Component {
public:
    bool showsFace = false;
    float arenaRadius = 21;   // the camera stays inside

    void OnUpdate() override;

private:
    void Turn() const;

    bool wasOn = false;
};
