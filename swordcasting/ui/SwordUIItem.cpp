/*
 * Fills one cell of the workshop's list, for a part or for a block, and keeps its mark for new
 * items in step with the backpack. SetInfo can be called again on the same cell, as the list does
 * after each choice or upgrade.
 */
#include "swordcasting/ui/SwordUIItem.h"

#include "engine/data/Format.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/ui/ItemIcon.h"
#include "swordcasting/ui/SwordPartIcon.h"
#include "ui/newable/NewableItem.h"

REGISTER_COMPONENT(SwordUIItem) {
    Field("icon", &SwordUIItem::m_IconImage);
    Field("partIcon", &SwordUIItem::partIcon);
    Field("count", &SwordUIItem::m_CountLabel);
    Field("name", &SwordUIItem::m_NameLabel);
    Field("transparent", &SwordUIItem::m_TransparentTag);
    Field("using", &SwordUIItem::isUsingGO);
}

void SwordUIItem::OnCreate() {
    // Reads itemId only when it is called, so setting it once is enough whichever item the cell
    // shows later.
    Get<NewableItem>()->SetCallback([this] { BackpackData::Instance().SetNewItemDicValue(itemId, false); });
}

void SwordUIItem::SetInfo(const BackpackItemInfo& info) {
    itemId = info.itemId;
    Get<NewableItem>()->SetIsNew(BackpackData::Instance().TryGetNewItemDicValue(itemId));
    m_CountLabel->SetText(info.count >= 2 ? std::to_string(info.count) : "");
    // Each branch uses just the pieces of its own kind of cell. Whatever is no part has to be a
    // block, since its block is looked up and used unchecked.
    if (info.Type() == ItemType::SwordPart) {
        m_NameLabel->SetText(Format("{0} Lv.{1}", info.GetName(), info.itemInfo.level));
        partIcon->Show(itemId);
        isUsingGO->SetActive(info.itemInfo.isUsing);
    } else {
        ShowItemIcon(*m_IconImage, info);
        m_TransparentTag->SetActive(SwordBlock::Find(itemId)->IsSoldAsTransparent());
    }
}

// A pointer selects what it merely drags the list by.
void SwordUIItem::OnSelect() {
    if (PlayerInputManager::UsesSelection()) Get<Toggle>()->SetOn(true);
}
