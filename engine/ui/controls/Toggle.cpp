/*
 * Every change of the value goes through Change, whether it comes from a click, a submit, code or
 * the group. It asks the group before turning off, shows the matching children, turns the other
 * members off and raises the event last.
 */
#include "engine/ui/controls/Toggle.h"

#include "engine/ui/controls/ToggleGroup.h"

REGISTER_COMPONENT(Toggle) {
    Property("text", &Toggle::CaptionText, &Toggle::SetCaptionText);
    Property("key", &Toggle::CaptionKey, &Toggle::SetCaptionKey);
    Property("on", &Toggle::IsOn, &Toggle::SetOnSilently);
    Property("group", &Toggle::Group, &Toggle::SetGroup);
    Operation("SetOn", &Toggle::SetOn);
}

void Toggle::SetOn(bool value) { Change(value, true); }
void Toggle::SetOnSilently(bool value) { Change(value, false); }

void Toggle::Change(bool value, bool tell) {
    if (on == value) return;
    // Only a running toggle needs the group's leave to go off.
    if (!value && group && IsRunning() && !group->MayTurnOff(*this)) return;
    // Set before the others are turned off: they ask the group in turn, and it lets them go
    // because this one is on.
    on = value;
    ShowValue();
    // The one that was on hears of it first, and finds this one on already.
    if (on && group) group->TurnOthersOff(*this, tell);
    if (tell) onChanged(on);
}

void Toggle::ShowValue() {
    for (const Ref<SceneObject>& child : object->Children()) {
        if (child->Name() == "On") child->SetActive(on);
        if (child->Name() == "Off") child->SetActive(!on);
    }
}

void Toggle::SetGroup(Ref<ToggleGroup> value) {
    // Leaving first keeps a toggle from being listed twice; naming the same group again moves it
    // to the end.
    if (group) group->Leave(*this);
    group = value;
    if (group) group->Join(*this);
}

void Toggle::OnCreate() {
    Control::OnCreate();
    ShowValue();
}

void Toggle::OnEnable() {
    Control::OnEnable();
    // Of several that are on, the one enabled last stays on.
    if (on && group) group->TurnOthersOff(*this, true);   // data may have several on
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) SetOn(!on);
}

void Toggle::OnSubmit() {
    if (!IsInteractable()) return;
    Flash();
    SetOn(!on);
}
