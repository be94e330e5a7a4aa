#include "core/save/PlayTimeRecorder.h"

REGISTER_COMPONENT(PlayTimeRecorder) {}

void PlayTimeRecorder::OnEnable() {
    Timers::Cancel(counting);
    counting = Timers::Every(
        1, [] { ++playTime; }, 0, this);
}
