/*
 * Keeps the four seat cards in step with the save. Enabling the panel loads the saved fans into
 * the cards, Seat writes a choice to both, and the update handles the button and the submit key
 * while no seat is in focus. Which card is meant comes from the toggles, not from a field here.
 */
#include "social/fans/FansSlotPanel.h"

#include "core/save/CurrentPlot.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/InputConsts.h"
#include "social/AppPage.h"
#include "social/fans/FansSeat.h"
#include "social/fans/FansSlot.h"
#include "social/fans/FansSystem.h"

REGISTER_COMPONENT(FansSlotPanel) { Field("configFansButton", &FansSlotPanel::configFansButton); }

void FansSlotPanel::OnCreate() {
    fansSlots = object->GetAllBelow<FansSlot>(Which::All);
    configFansButton->onClick.Add(this, &FansSlotPanel::OnConfigButtonClick);
}

void FansSlotPanel::OnEnable() {
    freeSinceFrame = Time::Frame();
    for (const Ref<FansSlot>& slot : fansSlots) {
        const int* seated = CurrentPlot().fansIdDic.Find(slot->direction);
        // A seat missing from the save is shown as empty.
        slot->SetFansId(seated ? *seated : FansConfigData::EMPTY_ID);
    }
}

Ref<FansSlot> FansSlotPanel::CurrentSelectedFansSlot() const {
    for (const Ref<FansSlot>& slot : fansSlots) {
        if (slot->Get<Toggle>()->IsOn()) return slot;
    }
    return nullptr;
}

void FansSlotPanel::Seat(FansSlot& slot, int fansId) {
    for (const Ref<FansSlot>& other : fansSlots) {
        bool isThisOne = other.Get() == &slot;
        // Moving a fan to another seat touches two cards: the new seat takes the id and the old
        // one becomes empty. Ids up to RANDOM_ID skip this search, so several seats may hold them.
        if (!isThisOne && (fansId <= FansConfigData::RANDOM_ID || other->FansId() != fansId)) continue;
        other->SetFansId(isThisOne ? fansId : FansConfigData::EMPTY_ID);
        CurrentPlot().fansIdDic[other->direction] = other->FansId();
    }
}

void FansSlotPanel::OnConfigButtonClick() {
    if (Ref<FansSlot> slot = CurrentSelectedFansSlot()) slot->Focus();
}

void FansSlotPanel::OnUpdate() {
    if (FansSystem::CurrentFocusSeat()) return;
    Ref<FansSlot> slot = CurrentSelectedFansSlot();
    configFansButton->object->SetActive(bool(slot));
    // Without a chosen card the selection falls to the first one, so there must be at least one
    // card.
    AppPage::KeepSelection(*object, (slot ? slot : fansSlots.front())->Get<Toggle>());
    // If the panel was enabled in frame 100, submit counts from frame 101.
    if (Time::Frame() > freeSinceFrame && AppPage::IsPressed(InputConsts::UISubmit)) OnConfigButtonClick();
}
