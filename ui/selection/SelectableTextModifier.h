#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/ui/UIHandlers.h"

class Control;
class Label;

// Colours, shifts and scales the label of a control while the control is hovered, pressed, selected or
// disabled. A toggle that is on shows its selected colours and stays in its place.
class SelectableTextModifier : public Component, public PointerHandler, public SelectionHandler {
public:
    Ref<Label> label;   // the first on the object or below it, unless set

    // Times the label's own colour, except the selected one.
    bool useTextColor = true;
    Color highlightedColor, pressedColor, disabledColor, selectedColor;
    bool useOutlineColor = true;
    Color highlightedOutlineColor, pressedOutlineColor, disabledOutlineColor, selectedOutlineColor;
    // While it is pressed or selected.
    bool useOffset = true;
    Vec2 offset{0, -2};
    bool useScale = false;
    float scale = 0.9f;

    void OnCreate() override;
    void OnEnable() override { ResetLook(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override { ResetLook(); }

private:
    bool IsInteractable() const;
    bool IsOn() const;   // a toggle that is on
    void ResetLook();
    void Place(const Vec2& shift, float size);   // compared with how the label was made
    void Paint(const Color& text, const Color& outline);

    Ref<Control> control;
    Color originalColor, originalOutlineColor;
    Vec2 originalPosition{0};
    Vec3 originalScale{1};
};
