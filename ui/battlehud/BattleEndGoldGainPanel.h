#pragma once

#include "ui/framework/BaseUIForm.h"

// Counts up the gold that a battle has brought.
class BattleEndGoldGainPanel : public BaseUIForm {
public:
    static inline Ref<BattleEndGoldGainPanel> instance;

    void UpdateGoldCountUI();   // the gold has changed
};
