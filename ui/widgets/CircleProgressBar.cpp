#include "ui/widgets/CircleProgressBar.h"

#include "engine/data/Format.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"

using Mode = CircleProgressBar::ValueLabelDisplayMode;

REGISTER_ENUM(Mode) {
    Member("Decimal", Mode::Decimal);
    Member("Percentage", Mode::Percentage);
    Member("Custom", Mode::Custom);
}
REGISTER_COMPONENT(CircleProgressBar) {
    Field("image", &CircleProgressBar::progressImage);
    Field("name", &CircleProgressBar::nameLabel);
    Field("label", &CircleProgressBar::progressLabel);
    Field("shows", &CircleProgressBar::valueDisplayMode);
    Property("value", &CircleProgressBar::Value, &CircleProgressBar::SetValue);
}

void CircleProgressBar::SetValue(float newValue) {
    value = Clamp01(newValue);
    progressImage->SetFill(value);
    if (!progressLabel) return;
    progressLabel->SetEnabled(value != 0);
    if (valueDisplayMode == Mode::Decimal) progressLabel->SetText(Format("{0:F2}", value));
    if (valueDisplayMode == Mode::Percentage) progressLabel->SetText(Format("{0:P0}", value));
}
