#include "frontend/settings/CustomToggle.h"

#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(CustomToggle) {
    Field("nameLabel", &CustomToggle::nameLabel);
    Field("normalTextColor", &CustomToggle::normalTextColor);
    Field("selectTextColor", &CustomToggle::selectTextColor);
    Field("disableTextColor", &CustomToggle::disableTextColor);
    Field("newObject", &CustomToggle::newObject);
    Field("useTween", &CustomToggle::useTween);
    Property("isNewItem", &CustomToggle::IsNewItem, &CustomToggle::SetIsNewItem);
}

void CustomToggle::OnCreate() {
    Toggle::OnCreate();
    onChanged.Add(this, &CustomToggle::OnToggleValueChanged);
    Paint(normalTextColor);
}

void CustomToggle::SetIsNewItem(bool value) {
    isNew = value;
    if (newObject) newObject->SetActive(value);
}

void CustomToggle::OnToggleValueChanged(bool isOn) {
    if (!isOn) return DeselectToggle();
    if (IsNewItem()) SetIsNewItem(false);
    SelectToggle();
}

void CustomToggle::OnUpdate() {
    if (IsInteractable() == wasInteractable) return;
    wasInteractable = IsInteractable();
    wasInteractable ? OnInteractive() : OnNonInteractive();
}

void CustomToggle::OnInteractive() {
    Paint(normalTextColor);
    if (IsOn()) SelectToggle();
}

void CustomToggle::OnNonInteractive() {
    DeselectToggle();
    Paint(disableTextColor);
}

// --- The pointer and the selection

void CustomToggle::OnPointerEnter(const PointerEvent& event) {
    Toggle::OnPointerEnter(event);
    if (IsInteractable()) SelectToggle();
}

void CustomToggle::OnPointerExit(const PointerEvent& event) {
    Toggle::OnPointerExit(event);
    if (IsInteractable() && !IsOn() && State() != ControlState::Highlighted) DeselectToggle();
}

void CustomToggle::OnSelect() {
    Toggle::OnSelect();
    if (IsInteractable()) SelectToggle();
}

void CustomToggle::OnDeselect() {
    Toggle::OnDeselect();
    if (IsInteractable() && !IsOn()) DeselectToggle();
}

// --- Looks

void CustomToggle::SelectToggle() {
    Paint(selectTextColor);
    Grow(SelectScaleSize(), SelectTweenTime());
}

void CustomToggle::DeselectToggle() {
    Paint(normalTextColor);
    Grow(1, DeselectTweenTime());
}

void CustomToggle::Paint(const Color& color) {
    if (nameLabel) nameLabel->color = color;
}

// Real time: menus also work while the game is paused.
void CustomToggle::Grow(float size, float time) {
    if (useTween) Tween::ScaleTo(object, size, time).RealTime();
}
