#pragma once

#include "engine/ui/controls/Control.h"

// Calls its listeners when it is clicked, submitted, or clicked by code:
//
//     "Button": { "text": "Start" }
class Button : public Control {
public:
    Event<> onClick;

    // As if the player had done it; works for hidden ones too, not for disabled ones.
    void Click();

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
};
