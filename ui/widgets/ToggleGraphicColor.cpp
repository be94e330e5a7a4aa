#include "ui/widgets/ToggleGraphicColor.h"

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Graphic.h"

REGISTER_COMPONENT(ToggleGraphicColor) {
    Field("disableColor", &ToggleGraphicColor::disableColor);
    Field("offColor", &ToggleGraphicColor::offColor);
    Field("onColor", &ToggleGraphicColor::onColor);
}

void ToggleGraphicColor::OnCreate() {
    object->GetAbove<Toggle>()->onChanged.Add(this, &ToggleGraphicColor::Paint);
}

void ToggleGraphicColor::OnStart() {
    Ref<Toggle> toggle = object->GetAbove<Toggle>();
    Paint(toggle->IsOn());
    if (!toggle->IsInteractable()) Get<Graphic>()->color = disableColor;
}

void ToggleGraphicColor::Paint(bool on) { Get<Graphic>()->color = on ? onColor : offColor; }
