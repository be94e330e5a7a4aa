#pragma once

#include "engine/ui/controls/Control.h"

class ToggleGroup;

// On or off. The children named "On" show only while it is on, those named "Off" only while it is off.
class Toggle : public Control {
public:
    Event<bool> onChanged;   // only when the value really changes, also from code

    bool IsOn() const { return on; }
    void SetOn(bool value);
    void SetOnSilently(bool value);
    // Leaves the old group without any event.
    void SetGroup(Ref<ToggleGroup> value);
    Ref<ToggleGroup> Group() const { return group; }

    void OnCreate() override;
    void OnEnable() override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

private:
    friend class ToggleGroup;
    void Change(bool value, bool tell);
    void ShowValue();

    bool on = false;
    Ref<ToggleGroup> group;
};
