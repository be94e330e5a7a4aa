#pragma once

#include "engine/Component.h"

class Image;
class Label;

// A ring that fills, and a text that says how far it is.
class CircleProgressBar : public Component {
public:
    enum class ValueLabelDisplayMode { Decimal = 0, Percentage = 1, Custom = 2 };   // Custom: others write it

    Ref<Image> progressImage;
    Ref<Label> nameLabel;       // may be missing; its text is its own
    Ref<Label> progressLabel;   // may be missing; off while the value is 0
    ValueLabelDisplayMode valueDisplayMode = ValueLabelDisplayMode::Percentage;

    float Value() const { return value; }
    void SetValue(float newValue);   // 0 to 1

private:
    float value = 0;
};
