#pragma once

#include "engine/Component.h"
#include "engine/input/Input.h"

// On a label: says how to do something with what the player uses. The text for mouse and keyboard has the key
// itself, the others have ".Touch" and ".Gamepad" behind it.
class DeviceText : public Component {
public:
    static constexpr const char* PressAnything = "CommentaryDesk.Labels.AnyKey";

    std::string key = PressAnything;

    static std::string KeyFor(const std::string& key);

    void OnCreate() override;

private:
    void OnControllerChanged(Input::Controller);
};
