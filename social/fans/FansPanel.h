#pragma once

#include "engine/Component.h"

class Label;
struct FansData;

// The number of the player's fans, and the place among the famous.
class FansPanel : public Component {
public:
    Ref<Label> totalFansCountLabel, rankLabel;

    void RefreshUI(const FansData& data, bool useAnimation);

    void OnCreate() override;
};
