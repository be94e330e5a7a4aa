#pragma once

#include "engine/Component.h"

// Plays an effect of the scene again on demand.
class EffectControl : public Component {
public:
    void Show();
};
