#pragma once

#include "engine/Component.h"
#include "engine/input/Input.h"

class Image;
class Label;

// Shows which button performs an action on the controller in use: its icon, or its name.
class ButtonDescriptor : public Component {
public:
    std::string actionName;   // of the input map: "UISubmit"
    Input::Pole axisDirection = Input::Pole::Positive;
    Ref<Image> iconImage;
    Ref<Label> descLabel;
    bool deactiveIfNull = false;   // hides the object when no button is bound
    bool gamepadOnly = false;
    bool manuallyControllActivation = false;   // others switch the object on and off

    void RefreshUI();

    void OnCreate() override;

private:
    void OnControllerChanged(Input::Controller) { RefreshUI(); }
};
