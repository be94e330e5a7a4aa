#include "ui/widgets/ButtonDescriptor.h"

#include "engine/input/Bindings.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(ButtonDescriptor) {
    Field("actionName", &ButtonDescriptor::actionName);
    Field("axisDirection", &ButtonDescriptor::axisDirection);
    Field("iconImage", &ButtonDescriptor::iconImage);
    Field("descLabel", &ButtonDescriptor::descLabel);
    Field("deactiveIfNull", &ButtonDescriptor::deactiveIfNull);
    Field("gamepadOnly", &ButtonDescriptor::gamepadOnly);
    Field("manuallyControllActivation", &ButtonDescriptor::manuallyControllActivation);
}

void ButtonDescriptor::OnCreate() {
    Input::ControllerChanged.Add(this, &ButtonDescriptor::OnControllerChanged);
    Input::BindingsChanged.Add(this, &ButtonDescriptor::RefreshUI);
    if (iconImage) iconImage->keepShape = true;
    RefreshUI();
}

void ButtonDescriptor::RefreshUI() {
    if (gamepadOnly && !PlayerInputManager::UseGamepad()) return object->SetActive(false);
    ButtonDescription button =
        PlayerInputManager::GetActionButtonDescription(Input::ActionNumber(actionName), axisDirection);
    if (iconImage) {
        iconImage->sprite = button.sprite;
        iconImage->object->SetActive(bool(button.sprite));
    }
    if (descLabel) {
        descLabel->SetText(button.description);
        descLabel->object->SetActive(!button.sprite);
    }
    if (!manuallyControllActivation) object->SetActive(button.isFound || !deactiveIfNull);
}
