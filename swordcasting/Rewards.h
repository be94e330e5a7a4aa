#pragma once

#include "engine/Ref.h"
#include "engine/data/OrderedMap.h"

class GetRewardsPanel;

// Puts items, gold and vouchers into the backpack, and lists them in the form that it gives. The counts go by the
// ids of that form. Saving is the caller's business.
Ref<GetRewardsPanel> GrantRewards(const OrderedMap<int, int>& rewards);
