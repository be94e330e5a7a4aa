/*
 * Runs the list from which a fan is chosen for the selected seat. The entries are built once and
 * redrawn from the save on every Show. Marking an entry updates the details, the buttons and the
 * figure in the arena, but not the card or the save; OnConfirm does that through the slot panel.
 * Both ways out go through FansSystem::ClearFocus, which calls Hide. A card must be selected while
 * the list is in use, because its direction says which seat is meant.
 */
#include "social/fans/FansViewer.h"

#include "engine/Templates.h"
#include "engine/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/input/InputConsts.h"
#include "social/AppPage.h"
#include "social/FansUnlockManager.h"
#include "social/KorvaleSystem.h"
#include "social/fans/FansInfoPanel.h"
#include "social/fans/FansItem.h"
#include "social/fans/FansSlot.h"
#include "social/fans/FansSlotPanel.h"
#include "social/fans/FansSystem.h"
#include "ui/selection/ScrollRectElementLocator.h"

REGISTER_COMPONENT(FansViewer) {
    Operation("OnFansItemPointerExit", &FansViewer::OnFansItemPointerExit);
    Field("fansSlotPanel", &FansViewer::fansSlotPanel);
    Field("fansInfoPanel", &FansViewer::fansInfoPanel);
    Field("itemPrefab", &FansViewer::itemPrefab);
    Field("scrollRect", &FansViewer::scrollRect);
    Field("directionLabel", &FansViewer::directionLabel);
    Field("confirmButton", &FansViewer::confirmButton);
    Field("backButton", &FansViewer::backButton);
    Field("adUnlockButton", &FansViewer::adUnlockButton);
}

void FansViewer::OnCreate() {
    // The empty entry must come first: Init falls back on the front of the list.
    AddItem(FansConfigData::EMPTY_ID);
    AddItem(FansConfigData::RANDOM_ID);
    for (const FansConfigData* fan : FansUnlockManager::AllFans()) {
        // Default fans are left out, so a seat that holds one would be shown here as empty.
        if (!fan->IsDefaultFan()) AddItem(fan->id);
    }
    confirmButton->onClick.Add(this, &FansViewer::OnConfirm);
    backButton->onClick.Add(this, &FansViewer::OnBack);
    adUnlockButton->onClick.Add(this, &FansViewer::OnAdUnlock);
}

void FansViewer::AddItem(int fansId) {
    Ref<SceneObject> list = scrollRect->Content().object;
    Ref<FansItem> item = Instantiate<FansItem>(itemPrefab, list);
    item->fansId = fansId;
    item->Get<Toggle>()->SetGroup(list->Get<ToggleGroup>());
    // Moving the mark also switches the former entry off, and that change must not count as a
    // choice.
    item->Get<Toggle>()->onChanged.Add(this, [this, item](bool on) {
        if (on) OnFansItemSelected(item);
    });
    fansItems.push_back(item);
}

void FansViewer::Show(float fadeSeconds) {
    KorvaleSystem::SetSwitchable(false);
    KorvaleSystem::SetCanHide(false);
    AppPage::Fade(object, true, fadeSeconds);
    Init();
}

void FansViewer::Hide(float fadeSeconds) {
    Ref<FansSlot> slot = fansSlotPanel->CurrentSelectedFansSlot();
    // Takes back the trial by showing the card's own fan again. After a confirmation the card
    // already holds the new fan, so the same line keeps the choice.
    if (slot) FansSystem::SetFans(slot->direction, slot->FansId());
    KorvaleSystem::SetSwitchable(true);
    KorvaleSystem::SetCanHide(true);
    AppPage::Fade(object, false, fadeSeconds);
}

void FansViewer::Init() {
    Ref<FansSlot> slot = fansSlotPanel->CurrentSelectedFansSlot();
    directionLabel->SetText(slot->directionLabel->Text());
    Ref<FansItem> seated = fansItems.front();
    for (const Ref<FansItem>& item : fansItems) {
        item->LoadIcon();
        if (item->fansId == slot->FansId()) seated = item;
    }
    // Set silently and followed by a direct call, so the selection is handled exactly once, even
    // if this toggle was already on from the last visit.
    seated->Get<Toggle>()->SetOnSilently(true);
    OnFansItemSelected(seated);
    scrollRect->Get<ScrollRectElementLocator>()->LocateElement(seated->object);
}

void FansViewer::OnFansItemSelected(Ref<FansItem> item) {
    currentSelectedFansItem = item;
    // The two buttons exclude each other. An unlocked entry can be confirmed, a locked one shown
    // in full offers the advertisement, and a shadowed one has neither.
    confirmButton->object->SetActive(!item->IsLocked());
    adUnlockButton->object->SetActive(item->IsLocked() && item->IsShownInFull());
    fansInfoPanel->SetFansItem(*item);
    // A shadowed fan leaves the seat empty, so the model does not give away who it is.
    FansSystem::SetFans(fansSlotPanel->CurrentSelectedFansSlot()->direction,
                        item->IsShownInFull() ? item->fansId : FansConfigData::EMPTY_ID);
}

void FansViewer::OnFansItemPointerExit(Ref<FansItem>) { fansInfoPanel->object->SetActive(false); }

void FansViewer::OnConfirm() {
    // Must come before ClearFocus, since Hide copies the card's fan back into the arena and would
    // otherwise bring back the old one.
    fansSlotPanel->Seat(*fansSlotPanel->CurrentSelectedFansSlot(), currentSelectedFansItem->fansId);
    FansSystem::ClearFocus(true);
}

void FansViewer::OnBack() { FansSystem::ClearFocus(true); }

void FansViewer::OnAdUnlock() {
    // Holds on to the entry for which the offer was made, as the mark may have moved by the time
    // the reward arrives. The viewer may be gone by then too, hence the check of self.
    auto unlock = [self = Ref(this), item = currentSelectedFansItem] {
        // Selecting the entry again swaps the advertisement button for the confirm button and
        // refreshes the details.
        if (self && item->Unlock()) self->OnFansItemSelected(item);
    };
    ConfirmWatchAdPanel::Offer(AdVideoType::UnlockFan, unlock,
                               {.content = "ConfirmPanel.WatchAd.UnlockFan.Desc"});
}

bool FansViewer::TakesInput() const { return CanvasGroup::Of(*object).takesPointer; }

void FansViewer::OnUpdate() {
    if (!FansSystem::CurrentFocusSeat()) return;
    AppPage::KeepSelection(*object, currentSelectedFansItem->Get<Toggle>());
    // Keys obey the same switch as the pointer, so the list does not react to them while its
    // canvas group refuses clicks.
    if (!TakesInput()) return;
    if (AppPage::IsPressed(InputConsts::UICancel)) return OnBack();
    if (!AppPage::IsPressed(InputConsts::UISubmit)) return;
    // The buttons' visibility, set when the entry was marked, decides what submit does. With
    // neither shown, the fan can't be taken and an error sounds.
    if (confirmButton->object->IsActive()) return confirmButton->Click();
    if (adUnlockButton->object->IsActive()) return adUnlockButton->Click();
    Sound::Post("Play_UI_Error", object);
}
