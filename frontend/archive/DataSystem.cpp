#include "frontend/archive/DataSystem.h"

#include "core/save/Lists.h"
#include "social/CurrentPlot.h"
#include "social/KorvaleSystem.h"

void DataSystem::UnlockData(int id, bool /*showHint*/) {
    if (AddOnce(CurrentPlot().unlockedDataIds, id)) CurrentPlot().newUnlockedDataIdDict[id] = true;
    KorvaleSystem::RefreshNewable(NewableRefreshFlags::Data);
}
