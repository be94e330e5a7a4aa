#pragma once

#include "engine/Component.h"

// The fans' road: near a fan the player is asked for a show, for which they pay once after each win.
class StepOnFansRoadAndCheckPerformanceRewardAvailability : public Component {
public:
    void OnTriggerStay(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;

private:
    void SetOffered(bool value);

    bool isOffered = false;
};
