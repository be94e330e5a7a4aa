#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

// Colours the graphic on its object by the state of the toggle around it.
class ToggleGraphicColor : public Component {
public:
    Color disableColor = Black;   // only if the toggle can't be used at the start
    Color offColor = Black;
    Color onColor = Black;

    void OnCreate() override;
    void OnStart() override;

private:
    void Paint(bool on);
};
