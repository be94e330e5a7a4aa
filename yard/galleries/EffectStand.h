#pragma once

#include "engine/Component.h"

// Shows one effect again and again at its place.
class EffectStand : public Component {
public:
    std::string effect;
    float every = 2;     // seconds
    float first = 0;     // seconds until it is shown first
    float life = 1.9f;   // seconds; 0 keeps it

    void OnStart() override;
    void Show();
};
