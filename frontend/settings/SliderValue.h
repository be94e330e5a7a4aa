#pragma once

#include "engine/ui/controls/Slider.h"

#include <string>

class Label;

// How a slider's value is written: "0.5", "50%" or "3/10".
enum class SliderDisplayStyle { Decimal = 0, Percent = 1, Rate = 2 };

// Shows the value of a slider in the label of its object. Percent is the part of the slider's maximum.
class SliderText : public Component {
public:
    using DisplayStyle = SliderDisplayStyle;
    DisplayStyle displayStyle = DisplayStyle::Percent;
    int decimalPrecision = 0;
    Ref<Slider> slider;   // the one above it unless set

    void OnStart() override;

private:
    void Show(float value);
};

// The same, but Percent is the value itself.
class SliderValueLabel : public Component {
public:
    using DisplayStyle = SliderDisplayStyle;
    DisplayStyle displayStyle = DisplayStyle::Percent;
    int decimalPrecision = 1;
    Ref<Slider> slider;

    // Has the slider announce its value, to all who listen.
    void OnCreate() override;

private:
    void Show(float value);
};

// A slider that names itself and its value in its children "NameLabel" and "ValueLabel".
class ValueSlider : public Slider {
public:
    int decimalPrecision = 1;

    Ref<Label> NameLabel();
    Ref<Label> ValueLabel();
    const std::string& SliderName() const { return sliderName; }
    void SetSliderName(const std::string& name);
    SliderDisplayStyle DisplayStyle() const { return displayStyle; }
    void SetDisplayStyle(SliderDisplayStyle style);
    void ForceUpdateShow();

    void OnCreate() override;

private:
    Ref<Label> nameLabel, valueLabel;
    std::string sliderName;
    SliderDisplayStyle displayStyle = SliderDisplayStyle::Percent;
};
