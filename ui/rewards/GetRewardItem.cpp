#include "ui/rewards/GetRewardItem.h"

#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"
#include "ui/rewards/GetRewardsPanel.h"
#include "ui/rewards/ItemPicture.h"

REGISTER_COMPONENT(GetRewardItem) {
    Field("picture", &GetRewardItem::picture);
    Field("icon", &GetRewardItem::icon);
    Field("label", &GetRewardItem::nameAndCountLabel);
    Field("gold", &GetRewardItem::goldSprite);
    Field("voucher", &GetRewardItem::voucherSprite);
}

void GetRewardItem::SetItemInfo(int itemID, int count) {
    std::string amount = "x" + std::to_string(count);
    bool isMoney = itemID == GetRewardsPanel::GOLD_ID || itemID == GetRewardsPanel::VOUCHER_ID;
    object->SetActive(true);
    icon->object->SetActive(isMoney);
    picture->object->SetActive(!isMoney);
    if (isMoney) {
        icon->sprite = itemID == GetRewardsPanel::GOLD_ID ? goldSprite : voucherSprite;
        nameAndCountLabel->SetText(amount);
    } else if (picture->Show(itemID)) {
        nameAndCountLabel->SetText(ItemRepertory::GetItemPrefabById(itemID)->Get<EntityBase>()->GetName() + " " +
                                   amount);
    } else {
        object->SetActive(false);
    }
}
