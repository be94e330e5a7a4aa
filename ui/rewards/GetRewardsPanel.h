#pragma once

#include "engine/data/OrderedMap.h"
#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <vector>

class GetRewardItem;

// Lists rewards with their counts:
//
//     UIManager::Instance()->ShowUIForm<GetRewardsPanel>()
//         ->SetRewardItems({{GetRewardsPanel::GOLD_ID, 500}, {1001, 1}}).SetHideCallback([] { ... });
class GetRewardsPanel : public BaseUIForm {
public:
    static constexpr int GOLD_ID = -1, VOUCHER_ID = -2;   // among the ids of items

    Ref<GetRewardItem> rewardItem;   // the first row, and the pattern for the others
    Ref<SceneObject> continueHint;

    GetRewardsPanel& SetRewardItems(const OrderedMap<int, int>& items);      // counts by item
    GetRewardsPanel& SetHideCallback(std::function<void()> closeCallback);   // once

    void OnAwake() override;
    void OnShow() override;
    void OnHideAnimationEnd() override;
    void OnUpdate() override;

private:
    void MakeRoom(int count);
    Routine ShowRewards(OrderedMap<int, int> items);

    std::vector<Ref<GetRewardItem>> rows;
    std::function<void()> onClose;
    double canCloseTime = 0;   // scaled time
};
