#include "ui/rewards/GetRewardsPanel.h"

#include "engine/Templates.h"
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
    rows = {rewardItem};
}

void GetRewardsPanel::OnShow() {
    BaseUIForm::OnShow();
    SelectableFrame::Clear();
    canCloseTime = Time::Now() + 1;
    PlayerInputManager::SetPlayerActionEnabled(false);
    continueHint->SetActive(false);
}

GetRewardsPanel& GetRewardsPanel::SetRewardItems(const OrderedMap<int, int>& items) {
    StopRoutine("rewards");
    StartRoutine(ShowRewards(items), "rewards");
    return *this;
}

GetRewardsPanel& GetRewardsPanel::SetHideCallback(std::function<void()> closeCallback) {
    onClose = std::move(closeCallback);
    return *this;
}

// One in a frame, since each has its picture taken.
Routine GetRewardsPanel::ShowRewards(OrderedMap<int, int> items) {
    for (const Ref<GetRewardItem>& row : rows) row->object->SetActive(false);
    size_t used = 0;
    for (const auto& [id, count] : items) {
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
    std::function<void()> action;
    action.swap(onClose);
    if (action) action();
}
