/*
 * Fills one reward row: gold and vouchers get a sprite and an amount, other items their picture,
 * name and amount.
 */
#include "ui/rewards/GetRewardItem.h"

#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(GetRewardItem) {
    Field("picture", &GetRewardItem::picture);
    Field("label", &GetRewardItem::nameAndCountLabel);
    Field("gold", &GetRewardItem::goldSprite);
    Field("voucher", &GetRewardItem::voucherSprite);
}

void GetRewardItem::SetItemInfo(int itemID, int count) {
    // Groups the digits by thousands: with a comma as separator, 1500 reads x1,500.
    const std::string amount = Format("x{0:N0}", count);
    object->SetActive(true);
    // These ids are negative marks for currency, so they are sorted out before the item lookup.
    if (itemID == GetRewardsPanel::GOLD_ID || itemID == GetRewardsPanel::VOUCHER_ID) {
        picture->Show(itemID == GetRewardsPanel::GOLD_ID ? goldSprite : voucherSprite);
        nameAndCountLabel->SetText(amount);
    } else if (picture->Show(itemID)) {
        // Show returned true, so the prefab exists and has an EntityBase.
        Ref<EntityBase> item = ItemRepertory::GetItemPrefabById(itemID)->Get<EntityBase>();
        nameAndCountLabel->SetText(item->GetName() + " " + amount);
    } else {
        object->SetActive(false);
    }
}
