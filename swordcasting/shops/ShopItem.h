#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "swordcasting/items/BackpackItemInfo.h"

class Image;
class ItemPicture;
class Label;

// An item with its price: an entry of the shop's list, beside a toggle, or the large card of the chosen one.
class ShopItem : public Component {
public:
    Ref<ItemPicture> picture;
    Ref<Label> nameLabel, priceLabel;
    Ref<Label> descLabel;   // may be missing
    Ref<Image> currencyIcon;
    Color normalTextColor, insufficientCurrencyTextColor;

    const BackpackItemInfo& Info() const { return info; }
    void SetInfo(const BackpackItemInfo& value);
    int GetItemPrice() const;
    bool CostsVouchers() const;
    bool IsAffordable() const;

    void OnCreate() override;
    void OnLateUpdate() override;

private:
    void ShowPrice();

    BackpackItemInfo info;
    bool hasPicture = false;
};
