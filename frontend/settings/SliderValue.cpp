#include "frontend/settings/SliderValue.h"

#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"

REGISTER_ENUM(SliderDisplayStyle) {
    Member("Decimal", SliderDisplayStyle::Decimal);
    Member("Percent", SliderDisplayStyle::Percent);
    Member("Rate", SliderDisplayStyle::Rate);
}
REGISTER_COMPONENT(SliderText) {
    Field("displayStyle", &SliderText::displayStyle);
    Field("decimalPrecision", &SliderText::decimalPrecision);
    Field("slider", &SliderText::slider);
}
REGISTER_COMPONENT(SliderValueLabel) {
    Field("displayStyle", &SliderValueLabel::displayStyle);
    Field("decimalPrecision", &SliderValueLabel::decimalPrecision);
    Field("slider", &SliderValueLabel::slider);
}
REGISTER_COMPONENT(ValueSlider) {
    Field("decimalPrecision", &ValueSlider::decimalPrecision);
    Property("sliderName", &ValueSlider::SliderName, &ValueSlider::SetSliderName);
    Property("displayStyle", &ValueSlider::DisplayStyle, &ValueSlider::SetDisplayStyle);
}

static std::string Fixed(float value, int decimals) {
    return Format("{0:F" + std::to_string(decimals) + "}", value);
}

static std::string TextOf(float value, float max, SliderDisplayStyle style, int decimals) {
    switch (style) {
        case SliderDisplayStyle::Percent: return Format("{0}%", static_cast<int>(value));
        case SliderDisplayStyle::Rate: return Fixed(value, 0) + "/" + Fixed(max, 0);
        default: return Fixed(value, decimals);
    }
}

void SliderText::OnStart() {
    if (!slider) slider = object->GetAbove<Slider>();
    slider->onChanged.Add(this, &SliderText::Show);
    Show(slider->Value());
}

void SliderText::Show(float value) {
    bool isPercent = displayStyle == DisplayStyle::Percent;
    Get<Label>()->SetText(isPercent ? Fixed(value / slider->Max() * 100, decimalPrecision) + "%"
                                    : TextOf(value, slider->Max(), displayStyle, decimalPrecision));
}

void SliderValueLabel::OnCreate() {
    slider->onChanged.Add(this, &SliderValueLabel::Show);
    slider->onChanged(slider->Value());
}

void SliderValueLabel::Show(float value) {
    Get<Label>()->SetText(TextOf(value, slider->Max(), displayStyle, decimalPrecision));
}

void ValueSlider::OnCreate() {
    Slider::OnCreate();
    onChanged.Add(this, [this](float) { ForceUpdateShow(); });
    ForceUpdateShow();
}

static Ref<Label> LabelBelow(Ref<Label>& known, const SceneObject& object, const char* name) {
    Ref<SceneObject> child = known ? nullptr : object.FindChild(name);
    if (child) known = child->Get<Label>();
    return known;
}

Ref<Label> ValueSlider::NameLabel() { return LabelBelow(nameLabel, *object, "NameLabel"); }
Ref<Label> ValueSlider::ValueLabel() { return LabelBelow(valueLabel, *object, "ValueLabel"); }

void ValueSlider::SetSliderName(const std::string& name) {
    sliderName = name;
    if (Ref<Label> label = NameLabel()) label->SetText(name);
}

void ValueSlider::SetDisplayStyle(SliderDisplayStyle style) {
    displayStyle = style;
    ForceUpdateShow();
}

void ValueSlider::ForceUpdateShow() {
    Ref<Label> label = ValueLabel();
    if (label) label->SetText(TextOf(Value(), Max(), displayStyle, decimalPrecision));
}
