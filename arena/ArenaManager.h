#pragma once

#include "engine/Component.h"

class SpotlightController;

// The stage and its lights.
class ArenaManager : public Component {
public:
    static inline Ref<ArenaManager> instance;   // of the present battle

    Ref<SpotlightController> performanceSpotlight, audienceSpotlight;

    // To this part of their usual brightness.
    void ChangeControlableLightIntensity(float /*intensity*/, float /*fadeDuration*/) {}

    void ShowPerformanceSpotlight();   // on the player
    void ShowAudienceSpotlight(Ref<SceneObject> spectator);
    void HideSpotlights();
    void LightWinner(bool isOn);   // the player, whose light then stays on after a performance

    void OnCreate() override { instance = this; }

private:
    bool isWinnerLit = false;
};
