#pragma once

#include "engine/Component.h"

// Turns its object about the vertical.
class Spinner : public Component {
public:
    float speed = 90;   // degrees a second

    void OnUpdate() override;
};
