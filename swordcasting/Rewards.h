#pragma once

#include "engine/Ref.h"
#include "engine/data/OrderedMap.h"

class GetRewardsPanel;

// Puts items, gold and vouchers into the backpack. The counts go by the ids of GetRewardsPanel. Saving is the
// caller's business.
void KeepRewards(const OrderedMap<int, int>& rewards);
// Lists them as well, in the form that it gives.
Ref<GetRewardsPanel> GrantRewards(const OrderedMap<int, int>& rewards);
