/*
 * Aims two lamps on request. Each request ends in Turn, which skips a lamp that isn't set and
 * hands a null target on to put the lamp out. The winner's flag outlives single requests and keeps
 * HideSpotlights from touching the performance lamp.
 */
#include "arena/ArenaManager.h"

#include "arena/SpotlightController.h"
#include "player/PlayerManager.h"

REGISTER_COMPONENT(ArenaManager) {
    Field("performanceSpotlight", &ArenaManager::performanceSpotlight);
    Field("audienceSpotlight", &ArenaManager::audienceSpotlight);
}

static void Turn(const Ref<SpotlightController>& spotlight, Ref<SceneObject> target) {
    if (spotlight) spotlight->LookAtPositionSmoothly(target);
}

void ArenaManager::ShowPerformanceSpotlight() {
    if (PlayerManager::instance) Turn(performanceSpotlight, PlayerManager::instance->PlayerObject());
}

void ArenaManager::ShowAudienceSpotlight(Ref<SceneObject> spectator) { Turn(audienceSpotlight, spectator); }

void ArenaManager::HideSpotlights() {
    if (!isWinnerLit) Turn(performanceSpotlight, nullptr);
    Turn(audienceSpotlight, nullptr);
}

void ArenaManager::LightWinner(bool isOn) {
    // Stored before the call, since HideSpotlights reads it: were it still true,
    // LightWinner(false) would leave the performance lamp burning.
    isWinnerLit = isOn;
    isOn ? ShowPerformanceSpotlight() : HideSpotlights();
}
