#pragma once

#include "engine/Component.h"

class Label;

// Shows the player's gold, and rolls to each new value.
class GoldPanel : public Component {
public:
    Ref<Label> goldLabel;

    void OnCreate() override;
    void OnStart() override;

private:
    void OnGoldChange(int gold);
    void Show(int gold);

    int lastGold = -1;
    int shown = 0;   // by the label, also on its way
};
