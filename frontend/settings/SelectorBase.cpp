#include "frontend/settings/SelectorBase.h"

#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(StringSelector) {
    Field("loopSwitch", &StringSelector::loopSwitch);
    Field("hideSwitchButton", &StringSelector::hideSwitchButton);
    Field("defaultIndex", &StringSelector::defaultIndex);
    Field("leftButton", &StringSelector::leftButton);
    Field("rightButton", &StringSelector::rightButton);
    Field("displayLabel", &StringSelector::displayLabel);
    Property("options", &StringSelector::Options, &StringSelector::SetOptions);
}

void StringSelector::RefreshShownValue() { displayLabel->SetText(value()); }
