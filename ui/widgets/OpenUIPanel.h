#pragma once

#include "engine/Component.h"

#include <string>

// Opens and closes a form with one input action:
//
//     "OpenUIPanel": { "action": "Menu", "form": "EscMenu", "whenAway": true }
class OpenUIPanel : public Component {
public:
    std::string playerActionName, UIPanelName;
    bool opensWhenAway = false;   // also when a phone rings, so that nothing goes on until the player is back

    void TogglePanel();   // not while another form has the focus, or the player's input is off

    void OnCreate() override;
    void OnUpdate() override;
};
