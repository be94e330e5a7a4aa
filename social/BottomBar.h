#pragma once

#include "engine/Component.h"

class Label;
struct FansData;

// A strip with the player's gold, fans and place among the famous.
class BottomBar : public Component {
public:
    Ref<Label> goldLabel, fansCountLabel, fameRankLabel;

    void RefreshData();

    void OnCreate() override;

private:
    void ShowGold(int gold);
    void ShowFans(const FansData& fans);
};
