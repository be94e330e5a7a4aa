#pragma once

#include "engine/Component.h"

// Destroys its object after a time.
class DelaySelfDestroy : public Component {
public:
    float m_TimeToSelfDestroy = 0;   // seconds

    void OnUpdate() override;

private:
    float timer = 0;
};
