#pragma once

#include "engine/Component.h"
#include "engine/input/Input.h"

// Stands on the label below what stays until any key is pressed, and calls it a key, a button or a tap.
class ContinueHint : public Component {
public:
    static std::string TextKey();

    void OnCreate() override;

private:
    void OnControllerChanged(Input::Controller);
};
