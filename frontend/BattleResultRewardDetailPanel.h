#pragma once

#include "ui/framework/BaseUIForm.h"

// Shows in the rest room what the last battle has brought.
class BattleResultRewardDetailPanel : public BaseUIForm {
public:
    static inline bool needShow = false;   // when the rest room opens
};
