/*
 * Shows one wanted button as a toggle with a text. OnCreate finds both and joins the parent's
 * group, so the setters work only after it has run.
 */
#include "ui/popularity/QteHintButtonItem.h"

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(QteHintButtonItem) {}

void QteHintButtonItem::OnCreate() {
    toggle = Get<Toggle>();
    label = object->GetBelow<Label>(Which::All);
    if (object->Parent()) toggle->SetGroup(object->Parent()->Get<ToggleGroup>());
    SetTriggerState(false);
    SetText("");
}

void QteHintButtonItem::SetText(const std::string& text) { label->SetText(text); }
void QteHintButtonItem::SetTriggerState(bool state) { toggle->SetOn(state); }
