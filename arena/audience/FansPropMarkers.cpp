#include "arena/audience/FansPropMarkers.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "battle/BattleManager.h"
#include "skills/player/Action_Performance.h"
#include "social/fans/FansCarriedPropInfoItem.h"
#include "social/fans/FansCarriedPropInfoPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(FansPropMarkers) {}

void FansPropMarkers::OnCreate() {
    panel = UIManager::Instance()->ShowUIForm<FansCarriedPropInfoPanel>();
    Bind();
}

void FansPropMarkers::Bind() {
    if (!panel) return;
    const std::vector<Ref<AudienceBase>>& fans = Get<AudienceManager>()->fansList;
    for (size_t i = 0; i < std::min(fans.size(), panel->carriedPropInfoItemList.size()); ++i) {
        Ref<FansCarriedPropInfoItem> marker = panel->carriedPropInfoItemList[i];
        marker->SetTargetFans(fans[i]);
        marker->HidePanelImmediately();
        fans[i]->carriedPropInfoItem = marker;
    }
    marked = nullptr;
}

void FansPropMarkers::OnUpdate() {
    if (!panel) return;
    Ref<Action_Performance> performance =
        BattleManager::instance ? BattleManager::instance->ActionPerformance() : nullptr;
    Ref<AudienceBase> fan =
        performance && performance->UseCount() > 0 ? Get<AudienceManager>()->FindNearestFans() : nullptr;
    if (fan && !fan->isSitting) fan = nullptr;
    // Whoever was performed for has his marker back after the show, also when it was the last one.
    for (const Ref<FansCarriedPropInfoItem>& marker : panel->carriedPropInfoItemList) {
        if (marker->HasEnabled() && marker->TargetFans() != fan) marker->HidePanel();
    }
    if (fan == marked) return;
    marked = fan;
    if (marked && marked->carriedPropInfoItem) marked->carriedPropInfoItem->ShowPanel();
}
