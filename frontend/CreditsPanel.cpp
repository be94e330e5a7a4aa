#include "frontend/CreditsPanel.h"

REGISTER_COMPONENT(CreditsPanel) {}

void CreditsPanel::Skip() {
    StopAllRoutines();
    if (std::function<void()> end = std::exchange(onEnd, nullptr)) end();
}
