#include "battle/rest/objects/StepOnFansRoadAndCheckPerformanceRewardAvailability.h"

#include "arena/audience/AudienceBase.h"
#include "core/save/CurrentPlot.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/physics/Collider.h"
#include "engine/services/Service.h"
#include "player/PlayerUnit.h"
#include "player/input/InputConsts.h"
#include "player/input/TouchControllerManager.h"
#include "skills/player/Action_Performance.h"
#include "social/fans/FansDisplayController.h"
#include "ui/hud/HudHintManager.h"

#include <algorithm>

using FansRoad = StepOnFansRoadAndCheckPerformanceRewardAvailability;

REGISTER_COMPONENT(StepOnFansRoadAndCheckPerformanceRewardAvailability) {}

static bool IsNearAnyFan(const Vec3& place) {
    constexpr float Near = 10;
    Ref<FansDisplayController> road = FansDisplayController::instance;
    return road && std::ranges::any_of(road->UnlockedFansList(), [&](const Ref<AudienceBase>& fan) {
               return fan && Distance(fan->object->Position(), place) < Near;
           });
}

void FansRoad::OnTriggerStay(Ref<Collider>, Ref<Collider> other) {
    if (other->object->Tag() != "Player") return;
    const GamePlotData& plot = CurrentPlot();
    SetOffered(plot.isPerformanceWithGoldRewardInRestroomAvailable && IsNearAnyFan(other->Position()) &&
               !Service<Dialogs>().Say().IsShown());
}

void FansRoad::OnTriggerExit(Ref<Collider>, Ref<Collider> other) {
    if (other->object->Tag() == "Player") SetOffered(false);
}

void FansRoad::SetOffered(bool value) {
    if (std::exchange(isOffered, value) == value) return;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    player->action_Performance()->isGoldRewardInRestroomAvailable = value;
    Ref<HudHintItem> marker = HudHintManager::instance->playerHudHint();
    marker->SetTarget(value ? player->AttachPoints.Overhead : nullptr).SetPlayerAction(InputConsts::Perform);
    TouchControllerManager::instance->ShowButton(TouchControllerManager::ButtonType::PerformButton, value);
}
