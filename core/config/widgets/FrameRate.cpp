#include "core/config/widgets/FrameRate.h"

#include "engine/Time.h"

bool FrameRate::Count() {
    constexpr double fpsMeasurePeriod = 0.5;   // seconds
    if (nextMeasure > 0) ++frames;
    if (!Time::HasCome(Time::Real(), nextMeasure)) return false;
    bool isFirst = nextMeasure == 0;
    rate = static_cast<int>(frames / fpsMeasurePeriod);
    frames = 0;
    nextMeasure = Time::Real() + fpsMeasurePeriod;
    return !isFirst;
}
