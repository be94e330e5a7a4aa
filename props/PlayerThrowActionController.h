#pragma once

#include "engine/Component.h"

// Aims what the player throws.
class PlayerThrowActionController : public Component {
public:
    void StartThrowAction() {}
    void EndThorwAction() {}
    void OnReceiveInput(Vec2 /*input*/) {}   // moves the mark, each frame
};
