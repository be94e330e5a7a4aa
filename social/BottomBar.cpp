#include "social/BottomBar.h"

#include "core/save/CurrentPlot.h"
#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/BackpackData.h"

REGISTER_COMPONENT(BottomBar) {
    Field("gold", &BottomBar::goldLabel);
    Field("fans", &BottomBar::fansCountLabel);
    Field("rank", &BottomBar::fameRankLabel);
}

void BottomBar::OnCreate() {
    KorvaleSystem::OnFansDataChanged.Add(this, &BottomBar::ShowFans);
    BackpackData::OnGoldChanged.Add(this, &BottomBar::ShowGold);
    RefreshData();
}

void BottomBar::RefreshData() {
    ShowGold(BackpackData::Instance().Gold());
    if (HasCurrentPlot()) ShowFans(CurrentPlot().fansData);
}

void BottomBar::ShowGold(int gold) { goldLabel->SetText(Format("{0:N0}", gold)); }

void BottomBar::ShowFans(const FansData& fans) {
    fansCountLabel->SetText(Format("{0:N0}", fans.totalCount));
    fameRankLabel->SetText(KorvaleSystem::GetCurrentRankDisplayString());
}
