#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "engine/Timers.h"

// Counts the seconds played, on game time, while it is enabled.
class PlayTimeRecorder : public Component {
public:
    static inline int playTime = 0;   // of the present save
    static inline const ResetAtStop reset{playTime};
    static void Begin(int startTime) { playTime = startTime; }

    void OnEnable() override;
    void OnDisable() override { Timers::Cancel(counting); }

private:
    Timer counting;
};
