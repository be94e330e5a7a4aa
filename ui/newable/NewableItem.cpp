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
bool NewableItem::IsInSight() const {
    Ref<ScrollView> list = object->GetAbove<ScrollView>();
    return list && list->Viewport().Contains(Get<Rect>()->ScreenBox().Center());
}

void NewableItem::OnUpdate() {
    constexpr float LongEnough = 2.5f;
    if (!IsNew()) seenFor = 0;
    if (!IsNew() || !IsInSight()) return;
    seenFor += Time::UnscaledDelta();
    if (seenFor >= LongEnough) ChangeNewable();
}

void NewableItem::ChangeNewable() {
    if (!IsNew()) return;
    SetIsNew(false);
    if (callback) callback();
}
