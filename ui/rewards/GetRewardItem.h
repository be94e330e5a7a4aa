#pragma once

#include "engine/Component.h"
#include "engine/ui/sprites/Sprite.h"

class ItemPicture;
class Label;

// One reward in the list of GetRewardsPanel.
class GetRewardItem : public Component {
public:
    Ref<ItemPicture> picture;
    Ref<Label> nameAndCountLabel;
    Sprite goldSprite, voucherSprite;

    // Of an unknown item nothing shows.
    void SetItemInfo(int itemID, int count);
};
