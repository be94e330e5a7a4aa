#pragma once

#include "engine/Component.h"

// What the shops sell, in order. Its kind follows from an item's id.
class ShopConfigData : public Component {
public:
    struct ShopConfigModel {
        int plotProgress = 0;   // the story's index from which they are offered
        std::vector<int> itemIds;
    };
    std::vector<ShopConfigModel> shopItems;

    // Those that the catalogue knows.
    std::vector<int> OfferedAt(int plotProgress) const;
    std::vector<int> All() const;
};
