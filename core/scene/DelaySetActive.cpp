#include "core/scene/DelaySetActive.h"

#include "engine/Timers.h"

REGISTER_COMPONENT(DelaySetActive) {
    Field("target", &DelaySetActive::target);
    Field("delay", &DelaySetActive::delay);
    Field("active", &DelaySetActive::active);
}

void DelaySetActive::OnStart() {
    Timers::After(
        delay, [this] { SetTargetActive(); }, this);
}

void DelaySetActive::SetTargetActive() {
    if (target) target->SetActive(active);
}
