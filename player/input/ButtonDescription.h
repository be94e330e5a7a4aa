#pragma once

#include "engine/input/Bindings.h"
#include "engine/ui/sprites/Sprite.h"

#include <map>
#include <string>
#include <vector>

// Where players can choose the buttons of their skills: nothing can be set yet.
class HotButtonConfig {};

// The key or button that performs an action, as hints show it.
struct ButtonDescription {
    std::string actionName = "?";
    bool isFound = false;
    Sprite sprite;   // may be missing
    std::string description = "?";
};

using ButtonIcons = std::map<std::string, Sprite>;   // by the names that assets/input.json uses

// The icons of some pads' buttons.
struct JoystickButtonDescriptionSet {
    std::vector<std::string> joysticks;   // words in the names of such pads; none stands for any pad
    ButtonIcons buttonDescriptions;

    bool ContainsJoystick(const std::string& pad) const;
};

// The icons of keys and buttons.
struct InputButtonDescriptionConfig {
    ButtonIcons keyboardButtonDescriptions, mouseButtonDescriptions;
    // The first one that has the button counts.
    std::vector<JoystickButtonDescriptionSet> joystickButtonDescriptionSets;
    ButtonIcons touch;   // of the buttons on the screen, by the names of their actions

    Sprite GetButtonDescription(const Input::Binding& binding) const;
    Sprite FindOnScreen(const std::string& action) const;
};
