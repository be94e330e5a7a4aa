#include "ui/newable/NewableItem.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(NewableItem) { Field("isSelectable", &NewableItem::isSelectable); }

NewableItem& NewableItem::SetCallback(std::function<void()> newableChangedCallback) {
    callback = std::move(newableChangedCallback);
    return *this;
}

void NewableItem::OnCreate() {
    if (isSelectable) return;
    if (Ref<Toggle> toggle = Get<Toggle>()) {
        toggle->onChanged.Add(this, &NewableItem::OnToggled);
    } else if (Ref<Button> button = Get<Button>()) {
        button->onClick.Add(this, &NewableItem::ChangeNewable);
    }
}

void NewableItem::OnToggled(bool on) {
    if (on) ChangeNewable();
}

void NewableItem::OnSelect() {
    Ref<Control> control = isSelectable ? Get<Control>() : nullptr;
    if (control && control->IsInteractable() && PlayerInputManager::UseGamepad()) ChangeNewable();
}

void NewableItem::ChangeNewable() {
    if (!IsNew()) return;
    SetIsNew(false);
    if (callback) callback();
}
