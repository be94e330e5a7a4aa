#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/tween/Tween.h"

// Makes the text on its object pulse between its own colour and another, on scaled time.
class UITextColorBlink : public Component {
public:
    Color ToColor;
    float DurationTime = 1;   // seconds, one way

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { pulse.Pause(); }

private:
    Color ownColor;
    Tween pulse;
};
