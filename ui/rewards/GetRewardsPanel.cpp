/*
 * Lists rewards in a window that grows with their number and stays until a key is pressed.
 * SetRewardItems starts a routine that fills a reused set of rows, one in each frame. OnShow stops
 * the player's actions and bars closing for a second; the end of the hide animation allows the
 * actions again and runs the callback.
 */
#include "ui/rewards/GetRewardsPanel.h"

#include "engine/Templates.h"
#include "engine/ui/Rect.h"
#include "engine/ui/layouts/GridLayout.h"
#include "player/input/PlayerInputManager.h"
#include "ui/rewards/GetRewardItem.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(GetRewardsPanel) {
    Field("row", &GetRewardsPanel::rewardItem);
    Field("continueHint", &GetRewardsPanel::continueHint);
}

void GetRewardsPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    // The pattern is itself the first row, so a single reward needs no copy.
    rows = {rewardItem};
}

void GetRewardsPanel::OnShow() {
    BaseUIForm::OnShow();
    SelectableFrame::Clear();
    // Keeps a key pressed as the panel opens from closing it unread.
    canCloseTime = Time::Now() + 1;
    PlayerInputManager::SetPlayerActionEnabled(false);
    continueHint->SetActive(false);
}

GetRewardsPanel& GetRewardsPanel::SetRewardItems(const OrderedMap<int, int>& items) {
    // Two routines at once would write to the same rows. The new one takes the items by value,
    // because it goes on after this call has returned.
    StopRoutine("rewards");
    StartRoutine(ShowRewards(items), "rewards");
    return *this;
}

GetRewardsPanel& GetRewardsPanel::SetHideCallback(std::function<void()> closeCallback) {
    onClose = std::move(closeCallback);
    return *this;
}

// More than four stand smaller, in rows of five, and the window is as high as they need.
void GetRewardsPanel::MakeRoom(int count) {
    constexpr float Around = 250;   // what the window shows besides, in canvas units
    Ref<GridLayout> grid = rewardItem->object->Parent()->Get<GridLayout>();
    const bool isLong = count > 4;
    const float scale = isLong ? 0.85f : 1;
    grid->columns = isLong ? 5 : 4;
    grid->object->SetLocalScale(Vec3(scale));
    // Rounds up: 5 rewards need one row, 6 need two, 11 need three.
    const int rowCount = isLong ? (count + 4) / 5 : 1;
    const float row = (grid->cell.y + grid->spacing.y) * scale;
    // With cells 100 high and a spacing of 20, a small row takes 102, so 6 rewards make the window
    // 250 + 204 = 454 high.
    grid->object->Parent()->Get<Rect>()->SetHeight(Around + static_cast<float>(rowCount) * row);
}

// One in a frame, since each has its picture taken.
Routine GetRewardsPanel::ShowRewards(OrderedMap<int, int> items) {
    // A shorter list leaves the rows it doesn't use hidden; SetItemInfo switches the others on
    // again.
    for (const Ref<GetRewardItem>& row : rows) row->object->SetActive(false);
    MakeRoom(items.Count());
    size_t used = 0;
    for (const auto& [id, count] : items) {
        // Copies are made only when the rows run out, and they stay for later lists.
        if (used == rows.size()) {
            rows.push_back(Instantiate<GetRewardItem>(rewardItem->object, rewardItem->object->Parent()));
        }
        rows[used++]->SetItemInfo(id, count);
        co_await NextFrame();
    }
}

void GetRewardsPanel::OnUpdate() {
    if (!IsShow()) return;
    PlayerInputManager::SetPlayerActionEnabled(false);   // a dialog that has led here may switch them on
    if (!Time::HasCome(Time::Now(), canCloseTime)) return;
    continueHint->SetActive(true);
    if (PlayerInputManager::AnyKeyDown()) Close();
}

void GetRewardsPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    PlayerInputManager::SetPlayerActionEnabled(true);
    // Emptied before the call, so the callback runs once and may itself set a new one. The actions
    // are on again by then, and it can switch them off.
    std::function<void()> action;
    action.swap(onClose);
    if (action) action();
}
