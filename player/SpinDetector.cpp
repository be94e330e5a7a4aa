#include "player/SpinDetector.h"

#include "engine/Math.h"

void SpinDetector::Start(float yaw) {
    isOn = true;
    lastYaw = yaw;
    turned = turnedInAir = 0;
}

std::optional<bool> SpinDetector::Update(float yaw, bool isInAir) {
    if (!isOn) return std::nullopt;
    float step = AngleBetween(lastYaw, yaw);
    lastYaw = yaw;
    if (isInAir) turnedInAir += std::abs(step);
    bool increases = step >= 0;
    turned = increases == isIncreasing ? turned + step : step;
    isIncreasing = increases;
    if (std::abs(turned) < 360) return std::nullopt;
    turned = 0;
    return increases;
}
