#pragma once

#include "engine/Component.h"
#include "engine/timelines/ObjectCall.h"

// Lets data say what happens when the toggle on its object turns on or off:
//
//     "ToggleEventTrigger": { "onToggleChanged": [{ "object": "Page", "operation": "SetActive" }] }
class ToggleEventTrigger : public Component {
public:
    std::vector<ObjectCall> onToggleChanged;   // with the new value as the last argument
    std::vector<ObjectCall> onToggleOn, onToggleOff;

    void OnCreate() override;

private:
    void OnToggled(bool on);
};
