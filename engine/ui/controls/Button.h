#pragma once

#include "engine/timelines/ObjectCall.h"
#include "engine/ui/controls/Control.h"

// Calls its listeners when it is clicked, submitted, or clicked by code. Data may name operations too:
//
//     "Button": { "text": "Close", "onClick": [{ "object": "Shop", "operation": "Close" }] }
class Button : public Control {
public:
    Event<> onClick;
    std::vector<ObjectCall> calls;   // after the listeners

    // As if the player had done it; works for hidden ones too, not for disabled ones.
    void Click();

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
};
