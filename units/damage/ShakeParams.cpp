#include "units/damage/ShakeParams.h"

#include "engine/Type.h"

REGISTER_RECORD(ShakeParams) {
    Field("startDelay", &ShakeParams::startDelay);
    Field("shakeSize", &ShakeParams::shakeSize);
    Field("shakeFrequency", &ShakeParams::shakeFrequency);
    Field("shakeDuration", &ShakeParams::shakeDuration);
    Field("fadeOut", &ShakeParams::fadeOut);
    Field("fadeTime", &ShakeParams::fadeTime);
}
