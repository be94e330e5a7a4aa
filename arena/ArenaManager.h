#pragma once

#include "engine/Component.h"

// The stage and its lights.
class ArenaManager : public Component {
public:
    static inline Ref<ArenaManager> instance;   // of the present battle

    // To this part of their usual brightness.
    void ChangeControlableLightIntensity(float /*intensity*/, float /*fadeDuration*/) {}
};
