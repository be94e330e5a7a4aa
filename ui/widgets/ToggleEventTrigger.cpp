#include "ui/widgets/ToggleEventTrigger.h"

#include "engine/ui/controls/Toggle.h"

REGISTER_COMPONENT(ToggleEventTrigger) {
    Field("onToggleChanged", &ToggleEventTrigger::onToggleChanged);
    Field("onToggleOn", &ToggleEventTrigger::onToggleOn);
    Field("onToggleOff", &ToggleEventTrigger::onToggleOff);
}

void ToggleEventTrigger::OnCreate() { Get<Toggle>()->onChanged.Add(this, &ToggleEventTrigger::OnToggled); }

void ToggleEventTrigger::OnToggled(bool on) {
    for (ObjectCall call : onToggleChanged) {
        call.arguments.emplace_back(on);
        call.Run();
    }
    for (const ObjectCall& call : on ? onToggleOn : onToggleOff) call.Run();
}
