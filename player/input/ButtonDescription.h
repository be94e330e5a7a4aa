#pragma once

#include "engine/input/Bindings.h"
#include "engine/ui/sprites/Sprite.h"

#include <map>
#include <string>

// The key or button that performs an action, as hints show it.
struct ButtonDescription {
    std::string actionName = "?";
    bool isFound = false;
    Sprite sprite;   // may be missing
    std::string description = "?";
};

// The icons of keys and buttons. Each group holds those of one kind of controller by the names that
// assets/input.json uses: "Keyboard", "Mouse", "Gamepad", or a word in the names of some pads, whose group
// comes first. "Touch" holds those of the buttons on the screen by the names of their actions.
struct InputButtonDescriptionConfig {
    std::map<std::string, std::map<std::string, Sprite>> icons;

    Sprite Find(const Input::Binding& binding) const;
    Sprite FindOnScreen(const std::string& action) const;
};
