#pragma once

#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/items/ItemTypes.h"

#include <string>

// What one owned item has of its own. Only those that its kind knows are saved.
struct EntityInfo {
    bool isUsing = false;   // sword and skin parts: it is in the sword, or worn
    int level = 0;          // sword parts
};

// Some of one item: an entry of the backpack, or one that may become one.
struct BackpackItemInfo {
    int itemId = 0;
    int count = 0;
    EntityInfo itemInfo{};

    ItemType Type() const { return KindOfItem(itemId); }
    // The catalogue's record; a blank one for an item that it does not know.
    const ItemConfigInfoBase& itemConfigInfo() const;

    std::string GetName() const;
    std::string GetDescription() const;                         // of a sword part: what it adds at its level
    ItemConfigInfoBase::CurrencyType GetCurrencyType() const;   // what it costs
    int GetMaxStackCount() const;
};
