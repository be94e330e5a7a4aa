#include "units/movement/ExtraMovementMgrComponent.h"

#include "core/time/AdvanceTimeComponent.h"
#include "units/UnitBase.h"

#include <algorithm>

REGISTER_COMPONENT(ExtraMovementMgrComponent) {
    Order(-10);   // units go by what has been reckoned for the same step
}

void ExtraMovementMgrComponent::SetIn(Ref<UnitBase> master) {
    if (!MasterUnit) MasterUnit = master;
}

void ExtraMovementMgrComponent::AddExtraMovementHandler(const Handler& handler) {
    if (std::ranges::find(MovementHandlerList, handler) != MovementHandlerList.end()) return;
    MovementHandlerList.push_back(handler);
    handler->OnAdd();
}

void ExtraMovementMgrComponent::RemoveExtraMovementHandler(const Handler& handler) {
    auto place = std::ranges::find(MovementHandlerList, handler);
    if (place == MovementHandlerList.end()) return;
    Handler removed = *place;   // `handler` may be the list's own
    MovementHandlerList.erase(place);
    removed->Stop();
}

void ExtraMovementMgrComponent::ClearMovementHandlers() {
    std::vector<Handler> handlers = MovementHandlerList;
    for (const Handler& handler : handlers) RemoveExtraMovementHandler(handler);
}

Vec3 ExtraMovementMgrComponent::CalculateCurrentMovement() const {
    Vec3 sum{0};
    for (const Handler& handler : MovementHandlerList) {
        if (handler->IsRunning()) sum += handler->CurrentMovement();
    }
    return sum;
}

void ExtraMovementMgrComponent::OnStep() {
    if (!MasterUnit || MovementHandlerList.empty()) return;
    // Whoever waits for the end of a movement may stop the body: not before it has gone the last bit of the way.
    std::vector<Handler> ended;
    std::ranges::copy_if(MovementHandlerList, std::back_inserter(ended),
                         [](const Handler& handler) { return handler->IsRunning() && handler->IsOver(); });
    for (const Handler& handler : ended) RemoveExtraMovementHandler(handler);

    // The step as the unit feels it: shorter in a slowed group, but not once more by the engine's scale.
    float seconds = Time::UnscaledStep() * MasterUnit->TimeComponent()->RealTimeScale();
    if (seconds <= 0) return;
    std::vector<Handler> handlers(MovementHandlerList.rbegin(), MovementHandlerList.rend());
    for (const Handler& handler : handlers) {
        if (handler->IsRunning()) handler->OnUpdate(seconds);
    }
}
