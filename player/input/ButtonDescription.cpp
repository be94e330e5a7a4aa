#include "player/input/ButtonDescription.h"

#include "engine/input/Gamepads.h"

REGISTER_RECORD(InputButtonDescriptionConfig) { Field("icons", &InputButtonDescriptionConfig::icons); }

using Icons = std::map<std::string, std::map<std::string, Sprite>>;

static Sprite IconIn(const Icons& icons, const std::string& group, const std::string& name) {
    auto found = icons.find(group);
    if (found == icons.end()) return {};
    auto icon = found->second.find(name);
    return icon == found->second.end() ? Sprite() : icon->second;
}

Sprite InputButtonDescriptionConfig::FindOnScreen(const std::string& action) const {
    return IconIn(icons, "Touch", action);
}

Sprite InputButtonDescriptionConfig::Find(const Input::Binding& binding) const {
    const std::string name = binding.element.Name();
    auto findIn = [&](const std::string& group) { return IconIn(icons, group, name); };
    switch (binding.element.controller) {
        case Input::Controller::Keyboard: return findIn("Keyboard");
        case Input::Controller::Mouse: return findIn("Mouse");
        default: break;
    }
    // A pad with signs of its own shows none of the usual letters.
    const std::string& pad = Input::NameOfHardware(binding.hardware);
    for (const auto& [group, buttons] : icons) {
        bool isOfPad = group != "Gamepad" && pad.find(group) != std::string::npos;
        if (isOfPad && buttons.contains(name)) return findIn(group);
    }
    return findIn("Gamepad");
}
