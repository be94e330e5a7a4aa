#pragma once

#include "engine/Component.h"

// Marks on the screen for where the rest room's story and fights are.
class HudHintManager : public Component {
public:
    static inline Ref<HudHintManager> instance;

    void SetVisible(bool /*visible*/) {}
    void ShowPlotHudHint() {}
    void ShowFishHudHintItemWhenLose() {}
    void ShowPerformanceMatchHudHintItem() {}
};
