#include "core/config/widgets/FPSCounter.h"

#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(FPSCounter) {}

void FPSCounter::OnCreate() {
    instance = this;
    SetIsShow(false);
}

void FPSCounter::OnUpdate() {
    if (frameRate.Count()) Get<Label>()->SetText("FPS:" + std::to_string(frameRate.Rate()));
}
