#include "ui/newable/NewableItem.h"

#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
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

// What stands in no list, such as a tab, has to be used.
void NewableItem::OnUpdate() {
    if (!IsNew()) listedFor = 0;
    Ref<ScrollView> list = IsNew() ? object->GetAbove<ScrollView>() : nullptr;
    if (!list) return;
    listedFor += Time::UnscaledDelta();
    if (HasBeenListed() && list->Viewport().Contains(Get<Rect>()->ScreenBox().Center())) ChangeNewable();
}

// The list closes: what was out of sight could have been scrolled to.
void NewableItem::OnDisable() {
    if (HasBeenListed()) ChangeNewable();
}

void NewableItem::ChangeNewable() {
    if (!IsNew()) return;
    listedFor = 0;   // the row may show another item next
    SetIsNew(false);
    if (callback) callback();
}
