#include "ui/selection/SelectableTextModifier.h"

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(SelectableTextModifier) {
    Field("label", &SelectableTextModifier::label);
    Field("useTextColor", &SelectableTextModifier::useTextColor);
    Field("highlightedColor", &SelectableTextModifier::highlightedColor);
    Field("pressedColor", &SelectableTextModifier::pressedColor);
    Field("disabledColor", &SelectableTextModifier::disabledColor);
    Field("selectedColor", &SelectableTextModifier::selectedColor);
    Field("useOutlineColor", &SelectableTextModifier::useOutlineColor);
    Field("highlightedOutlineColor", &SelectableTextModifier::highlightedOutlineColor);
    Field("pressedOutlineColor", &SelectableTextModifier::pressedOutlineColor);
    Field("disabledOutlineColor", &SelectableTextModifier::disabledOutlineColor);
    Field("selectedOutlineColor", &SelectableTextModifier::selectedOutlineColor);
    Field("useOffset", &SelectableTextModifier::useOffset);
    Field("offset", &SelectableTextModifier::offset);
    Field("useScale", &SelectableTextModifier::useScale);
    Field("scale", &SelectableTextModifier::scale);
}

void SelectableTextModifier::OnCreate() {
    control = Get<Control>();
    if (!label && control) label = control->Caption();
    if (!label) return;
    originalColor = label->color;
    originalPosition = label->GetRect().AnchoredPosition();
    originalScale = label->object->LocalScale();
    useOutlineColor = useOutlineColor && label->outline > 0;
    originalOutlineColor = label->outlineColor;
    if (Ref<Toggle> toggle = Get<Toggle>()) toggle->onChanged.Add(this, [this](bool) { ResetLook(); });
}

bool SelectableTextModifier::IsInteractable() const { return control && control->IsInteractable(); }
bool SelectableTextModifier::IsOn() const {
    auto* toggle = dynamic_cast<Toggle*>(control.Get());
    return toggle && toggle->IsOn();
}

void SelectableTextModifier::Paint(const Color& text, const Color& outline) {
    if (!label) return;
    auto choose = [&](const Color& disabled, const Color& wanted, const Color& on) {
        return !IsInteractable() ? disabled : IsOn() ? on : wanted;
    };
    if (useTextColor) label->color = choose(disabledColor * originalColor, text, selectedColor);
    if (useOutlineColor) {
        label->outlineColor =
            choose(disabledOutlineColor * originalOutlineColor, outline, selectedOutlineColor);
    }
}

void SelectableTextModifier::Place(const Vec2& shift, float size) {
    if (!label || !IsInteractable() || IsOn()) return;
    if (useOffset) label->GetRect().SetAnchoredPosition(originalPosition + shift);
    if (useScale) label->object->SetLocalScale(originalScale * size);
}

void SelectableTextModifier::ResetLook() {
    Paint(originalColor, originalOutlineColor);
    if (!label) return;
    if (useOffset) label->GetRect().SetAnchoredPosition(originalPosition);
    if (useScale) label->object->SetLocalScale(originalScale);
}

void SelectableTextModifier::OnPointerDown(const PointerEvent&) {
    if (!IsInteractable()) return;
    Place(offset, scale);
    Paint(pressedColor * originalColor, pressedOutlineColor * originalOutlineColor);
}

void SelectableTextModifier::OnPointerUp(const PointerEvent&) { Place({0, 0}, 1); }

void SelectableTextModifier::OnPointerEnter(const PointerEvent& event) {
    if (!IsInteractable()) return;
    Paint((event.isHeld ? pressedColor : highlightedColor) * originalColor,
          (event.isHeld ? pressedOutlineColor : highlightedOutlineColor) * originalOutlineColor);
}

void SelectableTextModifier::OnPointerExit(const PointerEvent&) {
    if (IsInteractable()) Paint(originalColor, originalOutlineColor);
}

void SelectableTextModifier::OnSelect() {
    Place(offset, scale);
    Paint(highlightedColor * originalColor, highlightedOutlineColor * originalOutlineColor);
}
