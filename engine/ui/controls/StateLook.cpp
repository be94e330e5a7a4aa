/*
 * Compares the control's state with the one last shown in every late update and, when it differs,
 * picks a Look and shows it. Sprite, offset and scale change at once, while the colour fades. The
 * usual sprite and colour are the base of every look, and `shown` tells which offset and scale are
 * in place now, so that the next look can replace them.
 */
#include "engine/ui/controls/StateLook.h"

#include "engine/ui/Rect.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"

REGISTER_RECORD(Look) {
    Field("sprite", &Look::sprite);
    Field("tint", &Look::tint);
    Field("offset", &Look::offset);
    Field("scale", &Look::scale);
}

REGISTER_COMPONENT(StateLook) {
    Field("highlighted", &StateLook::highlighted);
    Field("pressed", &StateLook::pressed);
    Field("selected", &StateLook::selected);
    Field("disabled", &StateLook::disabled);
    Field("on", &StateLook::on);
    Field("onSelected", &StateLook::onSelected);
    Field("knowsUsual", &StateLook::knowsUsual);
    Field("usualSprite", &StateLook::usualSprite);
    Field("usualColor", &StateLook::usualColor);
    Field("shown", &StateLook::shown);
}

void StateLook::OnCreate() {
    control = object->GetAbove<Control>();
    if (control) toggle = control->Get<Toggle>();
    graphic = Get<Graphic>();
    // A copy brings its usual look along. Reading it from the graphic again would take, say, a
    // pressed tint for the usual colour.
    if (std::exchange(knowsUsual, true)) return;
    if (graphic) usualColor = graphic->color;
    if (Ref<Image> image = Get<Image>()) usualSprite = image->sprite;
}

void StateLook::OnEnable() { Apply(); }

void StateLook::OnLateUpdate() {
    if (!control || !graphic) return;
    if (control->State() != shownState || IsOn() != shownOn) Show(Wanted());
    if (faded >= 1) return;
    constexpr float fadeSeconds = 0.08f;   // real time, as menus also work while the game is paused
    // About five frames at 60 a second.
    faded = std::min(faded + Time::UnscaledDelta() / fadeSeconds, 1.0f);
    graphic->color = Color::Lerp(from, to, faded);
}

void StateLook::Apply() {
    if (!control || !graphic) return;
    Show(Wanted());
    // Show starts a fade; this skips to its end.
    faded = 1;
    graphic->color = to;
}

bool StateLook::IsOn() const { return toggle && toggle->IsOn(); }

// Pressed and disabled look the same whether a toggle is on or off. A look equal to Look{} counts
// as not given, which is how a selected toggle falls back to `on`.
Look StateLook::Wanted() const {
    bool isOn = IsOn();
    switch (control->State()) {
        case ControlState::Pressed: return pressed;
        case ControlState::Disabled: return disabled;
        case ControlState::Selected:
            if (isOn && !(onSelected == Look{})) return onSelected;
            return isOn && selected == Look{} ? on : selected;
        case ControlState::Highlighted: return isOn ? on : highlighted;
        default: return isOn ? on : Look{};
    }
}

void StateLook::Show(const Look& look) {
    shownState = control->State();
    shownOn = IsOn();
    if (Ref<Image> image = Get<Image>()) image->sprite = look.sprite ? look.sprite : usualSprite;
    if (Ref<Rect> rect = Get<Rect>(); rect && (look.offset != shown.offset || look.scale != shown.scale)) {
        // It shrinks about its middle, wherever its pivot is.
        Vec2 middle = rect->LocalBox().Center() * Vec2(object->LocalScale());
        // With the pivot at the left edge and a width of 100, the middle lies at 50. A scale of
        // 0.9 would bring it to 45, so the object moves by 5. This needs the scale from before the
        // change below.
        Vec2 moved = look.offset - shown.offset + middle * (1 - look.scale / shown.scale);
        rect->SetAnchoredPosition(rect->AnchoredPosition() + moved);
        // Only the ratio is applied, so the object's own scale survives: 2 becomes 1.8 and later 2
        // again.
        object->SetLocalScale(object->LocalScale() * (look.scale / shown.scale));
    }
    // Starts at the present colour, so a fade that is cut short doesn't jump.
    from = graphic->color;
    // From the usual colour, or tints would pile up.
    to = {usualColor.r * look.tint.r, usualColor.g * look.tint.g, usualColor.b * look.tint.b,
          usualColor.a * look.tint.a};
    faded = 0;
    shown = look;
}
