/*
 * Shows the player's fan total and rank. It draws the saved figures once on creation, then listens
 * for changes and lets both numbers run from their old to their new values. The final texts are
 * set first, so they stand even when no animation follows.
 */
#include "social/fans/FansPanel.h"

#include "core/save/CurrentPlot.h"
#include "core/util/EngineExtensions.h"
#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "social/KorvaleSystem.h"

REGISTER_COMPONENT(FansPanel) {
    Field("total", &FansPanel::totalFansCountLabel);
    Field("rank", &FansPanel::rankLabel);
}

void FansPanel::OnCreate() {
    KorvaleSystem::OnFansDataChanged.Add(this, [this](const FansData& data) { RefreshUI(data, true); });
    RefreshUI(CurrentPlot().fansData, false);
}

void FansPanel::RefreshUI(const FansData& data, bool useAnimation) {
    constexpr int LastRank = 999;
    constexpr float Seconds = 2, Delay = 0.2f;
    totalFansCountLabel->SetText(Format("{0:N0}", data.totalCount));
    rankLabel->SetText(KorvaleSystem::GetCurrentRankDisplayString());
    if (!useAnimation) return;
    // With a total of 1200 and 200 new fans, the count runs from 1000 to 1200.
    int before = data.totalCount - data.newCount, rank = KorvaleSystem::GetRankByFansCount(data.totalCount);
    EngineExtensions::DONumber(totalFansCountLabel, before, data.totalCount, Seconds, "{0:N0}").Delay(Delay);
    if (rank >= LastRank) return;
    // A rank of 1500 that improves to 400 runs from 999 to 400.
    int rankBefore = std::min(KorvaleSystem::GetRankByFansCount(before), LastRank);
    EngineExtensions::DONumber(rankLabel, rankBefore, rank, Seconds).Delay(Delay);
}
