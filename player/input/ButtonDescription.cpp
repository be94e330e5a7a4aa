#include "player/input/ButtonDescription.h"

#include "engine/input/Gamepads.h"

#include <algorithm>

REGISTER_RECORD(JoystickButtonDescriptionSet) {
    Field("pads", &JoystickButtonDescriptionSet::joysticks);
    Field("icons", &JoystickButtonDescriptionSet::buttonDescriptions);
}

REGISTER_RECORD(InputButtonDescriptionConfig) {
    Field("keyboard", &InputButtonDescriptionConfig::keyboardButtonDescriptions);
    Field("mouse", &InputButtonDescriptionConfig::mouseButtonDescriptions);
    Field("pads", &InputButtonDescriptionConfig::joystickButtonDescriptionSets);
    Field("touch", &InputButtonDescriptionConfig::touch);
}

static Sprite IconIn(const ButtonIcons& icons, const std::string& name) {
    auto icon = icons.find(name);
    return icon == icons.end() ? Sprite() : icon->second;
}

bool JoystickButtonDescriptionSet::ContainsJoystick(const std::string& pad) const {
    return joysticks.empty() || std::ranges::any_of(joysticks, [&](const std::string& word) {
               return pad.find(word) != std::string::npos;
           });
}

Sprite InputButtonDescriptionConfig::FindOnScreen(const std::string& action) const {
    return IconIn(touch, action);
}

Sprite InputButtonDescriptionConfig::GetButtonDescription(const Input::Binding& binding) const {
    const std::string name = binding.element.Name();
    switch (binding.element.controller) {
        case Input::Controller::Keyboard: return IconIn(keyboardButtonDescriptions, name);
        case Input::Controller::Mouse: return IconIn(mouseButtonDescriptions, name);
        default: break;
    }
    // A pad with signs of its own shows none of the usual letters.
    const std::string& pad = Input::NameOfHardware(binding.hardware);
    for (const JoystickButtonDescriptionSet& set : joystickButtonDescriptionSets) {
        if (set.ContainsJoystick(pad) && set.buttonDescriptions.contains(name))
            return IconIn(set.buttonDescriptions, name);
    }
    return {};
}
