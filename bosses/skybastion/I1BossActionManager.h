#pragma once

#include "units/actions/ActionManagerBase.h"

class I1BossLandminePlacer;
class TimedMark;
class UnitPart;

// A vent of Skybastion that breathes fire for as long as it is whole.
struct ThermalVent {
    Ref<UnitPart> hole;
    Ref<SceneObject> fireStartFX, fireFX;
    Ref<SceneObject> fireConeCollider;
    Ref<TimedMark> mark;   // on its hit box
};

// Lights the vents and drops the mines when the animator says so.
class I1BossActionManager : public ActionManagerBase {
public:
    std::vector<ThermalVent> vents;
    float ignitionTime = 1.3f, flameTime = 2;   // of the states that send "ThermalStart" and "ThermalFiring"
    Ref<I1BossLandminePlacer> landminePlacer1, landminePlacer2;
    std::string fireAudio, placeLandmineAudio;

    void KeyEvent_PlaceLandmines();

    void OnStateEnterEvent(const std::string& eventName) override;

private:
    void Ignite();
    void BreatheFire();
};
