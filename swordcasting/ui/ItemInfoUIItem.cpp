/*
 * Fills the cells that show an item with its icon and, for shops and the backpack, its count and
 * price. SetInfo keeps the item, and a right click in a shop hands that same item to onBuy. The
 * display type decides both which price is shown and whether the click does anything.
 */
#include "swordcasting/ui/ItemInfoUIItem.h"

#include "engine/data/Format.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/ItemConfigInfoBase.h"
#include "swordcasting/ui/ItemIcon.h"

REGISTER_ENUM(ItemDisplayType) {
    Member("Shop", ItemDisplayType::Shop);
    Member("Backpack", ItemDisplayType::Backpack);
}

REGISTER_COMPONENT(ItemInfoUIItem) {
    Field("displayType", &ItemInfoUIItem::displayType);
    Field("icon", &ItemInfoUIItem::m_IconImage);
    Field("count", &ItemInfoUIItem::m_CountLabel);
    Field("price", &ItemInfoUIItem::m_PriceLabel);
}

REGISTER_COMPONENT(SkillDescItem) {
    Field("icon", &SkillDescItem::m_IconImage);
    Field("name", &SkillDescItem::m_NameLabel);
}

void ItemInfoUIItem::SetInfo(const BackpackItemInfo& info) {
    m_Info = info;
    bool isOwned = displayType == ItemDisplayType::Backpack;
    ShowItemIcon(*m_IconImage, info);
    // A single item shows no number, and neither does a shop's, whatever its count.
    m_CountLabel->SetText(isOwned && info.count >= 2 ? std::to_string(info.count) : "");
    m_PriceLabel->SetText(Format("{0:N0}", isOwned ? info.itemConfigInfo().GetActualSalePrice()
                                                   : info.itemConfigInfo().GetActualBuyPrice()));
}

void ItemInfoUIItem::OnRightClick(const PointerEvent&) {
    if (displayType == ItemDisplayType::Shop) onBuy(m_Info);
}

void ItemInfoUIItem::OnDisable() {
    // A hidden cell gives up its choice, so it is not still on when shown again. One that is being
    // destroyed is left alone.
    if (!object->IsDestroyed()) Get<Toggle>()->SetOn(false);
}

void SkillDescItem::SetInfo(const BackpackItemInfo& info) {
    ShowItemIcon(*m_IconImage, info);
    m_NameLabel->SetText(info.GetName());
}
