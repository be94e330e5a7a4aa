#pragma once

#include "ui/hud/FloatingText.h"

class Pool;

// Hands out the floating texts of a scene.
class FloatingTextCreater : public Component {
public:
    static inline Ref<FloatingTextCreater> instance;
    Ref<Pool> floatingTextPool;   // of the template "FloatingText", where they are shown

    // None in a scene without them. The text returns by itself after it was shown.
    static Ref<FloatingText> Create();
    static Ref<FloatingText> CreateWithRandomDirection(float minAngle, float maxAngle);

    void OnCreate() override;
};
