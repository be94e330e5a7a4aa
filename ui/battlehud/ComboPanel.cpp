#include "ui/battlehud/ComboPanel.h"

#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(ComboPanel) { Field("number", &ComboPanel::ComboText); }

void ComboPanel::OnAwake() {
    instance = this;
    uiType.UIForms_Type = UIFormType::Fixed;
    originFontSize = ComboText->size;
    ComboText->SetText("0");
}

void ComboPanel::ChangeKillNumber(int num) {
    constexpr float PopTime = 0.3f;
    ComboText->SetText(std::to_string(num));
    Tween::Kill(this);
    ComboText->size = originFontSize / 2;
    Tween::To(ComboText, &Label::size, originFontSize, PopTime).Ease(Ease::OutElastic).Target(this);
}
