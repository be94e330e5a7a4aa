/*
 * Shows one type of part in the column: its name, the part the sword has of it with its level, and
 * a mark if something new of that type is owned. SetPartType comes first, as the mark is worked
 * out from the type. The other methods can then be called again whenever the sword or the backpack
 * changes.
 */
#include "swordcasting/ui/SwordPartTypeItem.h"

#include "engine/data/Format.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/CommonTools.h"
#include "swordcasting/ui/SwordPartIcon.h"
#include "ui/newable/NewableGroup.h"

#include <algorithm>

REGISTER_COMPONENT(SwordPartTypeItem) {
    Field("name", &SwordPartTypeItem::nameLabel);
    Field("partName", &SwordPartTypeItem::partTypeNameLabel);
    Field("description", &SwordPartTypeItem::descLayer);
    Field("icon", &SwordPartTypeItem::icon);
}

void SwordPartTypeItem::SetPartType(SwordPartType type) {
    m_SwordPartType = type;
    nameLabel->SetKey(CommonUtil::GetEnumLabel(type));
}

void SwordPartTypeItem::ShowPart(int partId) {
    const BackpackItemInfo* part = BackpackData::Instance().Find(partId);
    // With no such part in the backpack the text is emptied, so the former part's name does not
    // stay.
    partTypeNameLabel->SetText(part ? Format("{0} Lv.{1}", part->GetName(), part->itemInfo.level) : "");
    icon->Show(partId);
}

void SwordPartTypeItem::RefreshNewMark() {
    const BackpackData& backpack = BackpackData::Instance();
    // One new part of the type is enough, so the mark goes only when the last of them has been
    // seen.
    Get<NewableGroup>()->SetIsNew(
        std::ranges::any_of(backpack.ItemInfos(), [&](const BackpackItemInfo& item) {
            return item.Type() == ItemType::SwordPart && TypeOfPart(item.itemId) == m_SwordPartType &&
                   backpack.TryGetNewItemDicValue(item.itemId);
        }));
}

void SwordPartTypeItem::SetDescriptionActive(bool active, float animationDuration) {
    CanvasGroup& group = CanvasGroup::Of(*descLayer);
    // Stops a fade the other way, which would pull at the same alpha.
    Tween::Kill(&group);
    Tween::To(&group, &CanvasGroup::alpha, active ? 1 : 0, animationDuration).RealTime();
}
