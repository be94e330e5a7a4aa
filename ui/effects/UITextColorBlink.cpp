#include "ui/effects/UITextColorBlink.h"

#include "engine/tween/Ease.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(UITextColorBlink) {
    Field("ToColor", &UITextColorBlink::ToColor);
    Field("DurationTime", &UITextColorBlink::DurationTime);
}

void UITextColorBlink::OnCreate() {
    Ref<Label> text = Get<Label>();
    ownColor = text->color;
    pulse = Tween::To(text, &Label::color, ToColor, DurationTime);
    pulse.Ease(Ease::OutCubic).Loops(Endless, Loop::ToAndFro);
}

void UITextColorBlink::OnEnable() {
    Get<Label>()->color = ownColor;
    pulse.Restart();
}
