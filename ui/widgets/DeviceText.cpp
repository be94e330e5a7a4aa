#include "ui/widgets/DeviceText.h"

#include "engine/input/Keys.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(DeviceText) { Field("key", &DeviceText::key); }

std::string DeviceText::KeyFor(const std::string& key) {
    switch (Input::LastController()) {
        case Input::Controller::Touch: return key + ".Touch";
        case Input::Controller::Gamepad: return key + ".Gamepad";
        default: return key;
    }
}

void DeviceText::OnCreate() {
    Input::ControllerChanged.Add(this, &DeviceText::OnControllerChanged);
    OnControllerChanged(Input::LastController());
}

void DeviceText::OnControllerChanged(Input::Controller) { Get<Label>()->SetKey(KeyFor(key)); }
