#pragma once

#include "engine/Component.h"

// Shows the cup that the player has won in the timed activity, if any.
class TimedActivityCup : public Component {
public:
    std::vector<Ref<SceneObject>> cups;   // gold, silver, copper

    void RefreshCupState();
    void OnStart() override { RefreshCupState(); }
};
