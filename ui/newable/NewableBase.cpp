#include "ui/newable/NewableBase.h"

#include "engine/ui/controls/Toggle.h"

REGISTER_COMPONENT(NewableBase) {
    Field("newObject", &NewableBase::newObject);
    Property("isNew", &NewableBase::IsNew, &NewableBase::SetIsNew);
}

void NewableBase::SetIsNew(bool value) {
    isNew = value;
    if (!targetToggle && newObject) targetToggle = newObject->GetAbove<Toggle>();
    bool isLocked = targetToggle && !targetToggle->interactable;   // a dialog in front only stops its input
    if (newObject) newObject->SetActive(isNew && !isLocked);
    if (!isLocked) onValueChanged(isNew);
}
