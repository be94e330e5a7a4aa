#pragma once

#include "engine/Component.h"

#include <string>

// Opens and closes a form with one input action:
//
//     "OpenUIPanel": { "action": "Menu", "form": "EscMenu" }
class OpenUIPanel : public Component {
public:
    std::string playerActionName, UIPanelName;

    void TogglePanel();   // not while another form has the focus, or the player's input is off

    void OnUpdate() override;
};
