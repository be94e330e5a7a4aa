/*
 * Sorts rewards by id into gold, vouchers and items of the backpack. GrantRewards does this first
 * and then shows the same map in a panel, which it returns.
 */
#include "swordcasting/Rewards.h"

#include "swordcasting/BackpackData.h"
#include "ui/framework/UIManager.h"
#include "ui/rewards/GetRewardsPanel.h"

void KeepRewards(const OrderedMap<int, int>& rewards) {
    BackpackData& backpack = BackpackData::Instance();
    for (const auto& [id, count] : rewards) {
        // Both currency ids must be caught before the last branch, which adds items.
        if (id == GetRewardsPanel::GOLD_ID) {
            backpack.AddGold(count);
        } else if (id == GetRewardsPanel::VOUCHER_ID) {
            backpack.AddVoucher(count);
        } else {
            backpack.Add(id, count);
        }
    }
}

Ref<GetRewardsPanel> GrantRewards(const OrderedMap<int, int>& rewards) {
    KeepRewards(rewards);
    Ref<GetRewardsPanel> list = UIManager::Instance()->ShowUIForm<GetRewardsPanel>();
    list->SetRewardItems(rewards);
    return list;
}
