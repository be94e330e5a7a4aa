/*
 * Fills one tab of the battle form with entries and decides which of them is selected. ListAllItem
 * builds the entries from the battle table and needs chooseBattlePanel and battleToggleType set
 * beforehand. UpdateUI brings their status up to date, and AutoSelectBattleInfoItem then chooses
 * by that status. OnItemSelected keeps the choice and passes it on to the form. The story's last
 * choice and its count of opened battles are static, so they outlast the form.
 */
#include "frontend/battles/BattleInfoListPanel.h"

#include "core/config/GameConfig.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/controls/ToggleGroup.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "player/input/PlayerInputManager.h"
#include "ui/selection/ScrollRectElementLocator.h"

#include <algorithm>

REGISTER_COMPONENT(BattleInfoListPanel) {
    Field("content", &BattleInfoListPanel::m_Content);
    Field("item", &BattleInfoListPanel::BattleInfoItemPrefab);
    Field("newLabel", &BattleInfoListPanel::m_NewLabel);
}

static bool IsEntryShown(const Ref<BattleInfoItem>& item) { return item->object->IsActive(); }

bool BattleInfoListPanel::CheckAvailable() const {
    return unlockAllBattle || std::ranges::any_of(m_BattleInfoItemList, IsEntryShown);
}

void BattleInfoListPanel::ClearItems() {
    m_Content->DestroyChildren();
    m_BattleInfoItemList.clear();
}

void BattleInfoListPanel::ListAllItem() {
    ClearItems();
    for (const auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        if (battle->challengeBattleType != battleToggleType) continue;
        // The row takes its records from the save before the entry gets to read it in LoadData.
        battle->LoadFromSaveData();
        Ref<BattleInfoItem> item = Instantiate<BattleInfoItem>(BattleInfoItemPrefab, m_Content);
        m_BattleInfoItemList.push_back(item);
        item->toggle->SetGroup(m_Content->Get<ToggleGroup>());
        item->LoadData(this, *battle);
        if (id == previousSelectedNormalChallengeID && IsEntryShown(item)) item->toggle->SetOn(true);
    }
    RefreshNewStatus();
}

void BattleInfoListPanel::UpdateUI() {
    for (const Ref<BattleInfoItem>& item : m_BattleInfoItemList) item->UpdateUi();
    RefreshNewStatus();
}

void BattleInfoListPanel::RefreshNewStatus() {
    if (!m_NewLabel) return;
    // What can't be looked at yet is not announced.
    m_NewLabel->SetActive(
        chooseBattlePanel->IsListOpen(*this) &&
        std::ranges::any_of(m_BattleInfoItemList, [](auto& item) { return item->IsNew(); }));
}

// --- Choosing

void BattleInfoListPanel::OnItemSelected(Ref<BattleInfoItem> item) {
    CurrentSelectedItem = item;
    chooseBattlePanel->UpdateUIOnSelectedBattleItemChanged(item);
    if (item) Get<ScrollRectElementLocator>()->LocateElement(item->object);
    // Without an item the remembered id goes back to 1, its starting value.
    if (IsStory()) previousSelectedNormalChallengeID = item ? item->ChallengeData().challengeId : 1;
}

void BattleInfoListPanel::ForceSelectItem(Ref<BattleInfoItem> item) {
    // A toggle that is off is just switched on, and the selection is left to follow from that
    // change. One that is already on has no change to report, so the details are refreshed
    // directly, as they are for no item at all.
    if (item && !item->toggle->IsOn()) return item->toggle->SetOn(true);
    OnItemSelected(item);
}

// The story's list keeps the player's choice until something more has opened, or that one has gone.
bool BattleInfoListPanel::CheckNeedAutoSelect() {
    using enum BattleInfoItem::DisplayStatus;
    if (!IsStory()) return true;
    // An open or finished entry counts 1 and one that waits for its charge 0.5. Three open and one
    // waiting give 3.5; once that one opens, 4 exceeds the stored 3.5 and a new choice is made.
    float opened = 0;
    for (const Ref<BattleInfoItem>& item : m_BattleInfoItemList) {
        if (item->IsUnlocked() || item->displayStatus == CompletedPerformanceHide) opened += 1;
        if (item->displayStatus == RequireUnlockedByCharge) opened += 0.5f;
    }
    if (opened <= s_PreviousUnlockedBattleCount) return !CurrentSelectedItem;
    s_PreviousUnlockedBattleCount = opened;
    return true;
}

// Goes through the shown entries in their order and stops at the first that is due or a boss rush.
// If there is none, the last shown entry wins: of A, B and C it is C. Null if nothing is shown.
Ref<BattleInfoItem> BattleInfoListPanel::LikeliestItem() const {
    Ref<BattleInfoItem> last;
    for (const Ref<BattleInfoItem>& item : m_BattleInfoItemList) {
        if (!IsEntryShown(item)) continue;
        bool isDue =
            IsStory() ? item->battleType == BattleInfoItem::BattleType::PerformanceMatch : item->IsNew();
        if (isDue || item->battleType == BattleInfoItem::BattleType::BossRush) return item;
        last = item;
    }
    return last;
}

void BattleInfoListPanel::AutoSelectBattleInfoItem() {
    ForceSelectItem(CheckNeedAutoSelect() ? LikeliestItem() : CurrentSelectedItem);
}

// --- The selection of keys and gamepads

void BattleInfoListPanel::OnCreate() {
    Input::ControllerChanged.Add(this, [this](Input::Controller) { RefreshGamepadStatus(); });
}

void BattleInfoListPanel::OnEnable() {
    // The list may be gone by the time this runs, hence the check of self.
    Timers::AfterFrames(0, [self = Ref(this)] {
        if (self) self->RefreshGamepadStatus();
    });
}

void BattleInfoListPanel::RefreshGamepadStatus() {
    if (!IsRunning() || !PlayerInputManager::UsesSelection() || !CurrentSelectedItem) return;
    if (CurrentSelectedItem->toggle->IsInteractable()) CurrentSelectedItem->toggle->Select();
}
