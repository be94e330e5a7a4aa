#pragma once

#include "engine/ui/sprites/Sprite.h"
#include "swordcasting/items/ItemTypes.h"

#include <string>

// What is the same for every piece of an item. The catalogue has it; it is never saved.
struct ItemConfigInfoBase {
    enum class CurrencyType { Gold = 0, Voucher = 1 };

    // The catalogue fills in these four from the name of the template, where data leaves them out.
    int id = 0;
    ItemType type = ItemType::FunctionalityExpandItem;
    std::string name, description;   // keys of texts

    bool canSale = true;
    int basePrice = 0;
    CurrencyType currencyType = CurrencyType::Gold;
    float saleRatio = 0;   // how much of the price it is sold for
    ItemQuality quality = ItemQuality::N;
    Sprite icon;   // none: it is shown by its model
    int maxStack = 99;

    virtual ~ItemConfigInfoBase() = default;
    virtual int GetActualSalePrice() const;
    virtual int GetActualBuyPrice() const { return basePrice; }
    virtual std::string GetName() const;
    virtual std::string GetDescription() const;
};
