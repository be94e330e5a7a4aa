/*
 * Fills the archive's rows and tabs with their data and captions. A row reads its locked and new
 * state from the current plot whenever asked, so it keeps no copy that could go stale.
 */
#include "frontend/archive/DataItems.h"

#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/ui/controls/Toggle.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"
#include "ui/newable/NewableItem.h"

REGISTER_COMPONENT(DataItem) {}
REGISTER_COMPONENT(DataTypeItem) {}

void DataItem::SetData(const MatchData& data) {
    m_Data = data;
    Get<Toggle>()->SetCaptionKey(data.name);
    // Only the id is captured, so the callback does not depend on this row.
    Get<NewableItem>()->SetCallback([id = data.id] {
        CurrentPlot().newUnlockedDataIdDict[id] = false;
        KorvaleSystem::RefreshNewable(NewableRefreshFlags::Data);
    });
}

bool DataItem::IsLocked() const {
    return !m_Data.initUnlockState && !Contains(CurrentPlot().unlockedDataIds, m_Data.id);
}

void DataItem::RefreshNewMark() {
    // An id that was never recorded counts as not new.
    const bool* isNew = CurrentPlot().newUnlockedDataIdDict.Find(m_Data.id);
    Get<NewableItem>()->SetIsNew(isNew && *isNew);
}

void DataItem::OnSelect() {
    if (PlayerInputManager::UsesSelection()) Get<Toggle>()->SetOn(true);
}

void DataTypeItem::SetType(MatchDataType type) {
    m_Type = type;
    Get<Toggle>()->SetCaptionKey("Archive.Type." + std::to_string(static_cast<int>(type)));
}
