#include "bosses/skybastion/TimedMark.h"

#include "units/hitboxes/HitBoxMark.h"

#include <algorithm>

REGISTER_COMPONENT(TimedMark) {}

void TimedMark::Show(float warning, float stay) {
    Hide();
    filling = StartRoutine(Fill(warning, stay));
}

void TimedMark::Hide() {
    StopRoutine(filling);
    object->GetOrAdd<HitBoxMark>()->Hide();
}

Routine TimedMark::Fill(float warning, float stay) {
    constexpr float NearlyFull = 0.999f;   // a full mark would stay behind
    Ref<HitBoxMark> mark = object->GetOrAdd<HitBoxMark>();
    for (float time = 0; time < warning + stay; time += Time::Delta()) {
        mark->Show(std::min(time / warning, NearlyFull));
        co_await EndOfFrame();
    }
    mark->Hide();
}
