#include "core/config/widgets/FrameRate.h"

#include "engine/Time.h"

bool FrameRate::Count() {
    constexpr double period = 0.5;
    if (nextMeasure > 0) ++frames;
    if (!Time::HasCome(Time::Real(), nextMeasure)) return false;
    bool isFirst = nextMeasure == 0;
    rate = static_cast<int>(frames / period);
    frames = 0;
    nextMeasure = Time::Real() + period;
    return !isFirst;
}
