#pragma once

#include "ui/framework/BaseUIForm.h"

class Label;

// Counts up the gold that a battle has brought.
class BattleEndGoldGainPanel : public BaseUIForm {
public:
    static inline Ref<BattleEndGoldGainPanel> instance;
    Ref<Label> goldCountText;

    void UpdateGoldCountUI();   // the gold has changed

    void OnAwake() override;
    void OnShow() override;

private:
    int shown = 0;
};
