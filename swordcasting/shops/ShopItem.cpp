/*
 * Shows one item with its name, price and picture, and answers what it costs and whether the purse
 * covers it. SetInfo fills the texts at once and leaves the picture to OnLateUpdate. The purse's
 * events recolour the price.
 */
#include "swordcasting/shops/ShopItem.h"

#include "engine/data/Format.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(ShopItem) {
    Field("picture", &ShopItem::picture);
    Field("name", &ShopItem::nameLabel);
    Field("price", &ShopItem::priceLabel);
    Field("description", &ShopItem::descLabel);
    Field("currencyIcon", &ShopItem::currencyIcon);
    Field("normalTextColor", &ShopItem::normalTextColor);
    Field("insufficientTextColor", &ShopItem::insufficientCurrencyTextColor);
}

void ShopItem::OnCreate() {
    BackpackData::OnGoldChanged.Add(this, [this](int) { ShowPrice(); });
    BackpackData::OnVoucherChanged.Add(this, [this](int) { ShowPrice(); });
}

void ShopItem::SetInfo(const BackpackItemInfo& value) {
    info = value;
    // Makes OnLateUpdate fetch a picture again, as the card may have shown another item before.
    hasPicture = false;
    nameLabel->SetText(info.GetName());
    if (descLabel) descLabel->SetText(info.GetDescription());
    currencyIcon->sprite = Sprite(CostsVouchers() ? "icons/voucher" : "icons/coin");
    ShowPrice();
}

int ShopItem::GetItemPrice() const {
    // A purse event can reach a card before its first SetInfo, when the id is still 0; it then
    // gets a fixed price.
    return info.itemId == 0 ? 9999 : info.itemConfigInfo().GetActualBuyPrice();
}

bool ShopItem::CostsVouchers() const {
    return info.GetCurrencyType() == ItemConfigInfoBase::CurrencyType::Voucher;
}

bool ShopItem::IsAffordable() const {
    const BackpackData& backpack = BackpackData::Instance();
    // Having exactly the price is enough: 100 gold buys an item for 100.
    return (CostsVouchers() ? backpack.Voucher() : backpack.Gold()) >= GetItemPrice();
}

void ShopItem::ShowPrice() {
    priceLabel->SetText(Format("{0:N0}", GetItemPrice()));
    priceLabel->color = IsAffordable() ? normalTextColor : insufficientCurrencyTextColor;
}

// Models are filmed only when they scroll into sight, so that a full shop opens at once.
void ShopItem::OnLateUpdate() {
    if (hasPicture || info.itemId == 0) return;
    Ref<ScrollView> list = object->GetAbove<ScrollView>();
    // A card that lies in no scroll view, and so has no list to be hidden by, gets its picture
    // straight away.
    if (list && Get<Rect>()->ScreenBox().Common(list->Viewport().ScreenBox()).IsEmpty()) return;
    hasPicture = true;
    picture->Show(info.itemId);
}
