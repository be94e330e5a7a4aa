#pragma once

#include "engine/Component.h"

class Label;
class Toggle;

// One button in a row of those that the audience wants to see pressed. The row has their ToggleGroup.
class QteHintButtonItem : public Component {
public:
    void SetText(const std::string& text);
    void SetTriggerState(bool state);   // it looks pressed

    void OnCreate() override;

private:
    Ref<Toggle> toggle;
    Ref<Label> label;
};
