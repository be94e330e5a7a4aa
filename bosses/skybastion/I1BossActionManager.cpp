#include "bosses/skybastion/I1BossActionManager.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/skybastion/I1BossLandmine.h"
#include "bosses/skybastion/TimedMark.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"

REGISTER_RECORD(ThermalVent) {
    Field("hole", &ThermalVent::hole);
    Field("ignition", &ThermalVent::fireStartFX);
    Field("flame", &ThermalVent::fireFX);
    Field("cone", &ThermalVent::fireConeCollider);
    Field("blow", &ThermalVent::mark);
}

REGISTER_COMPONENT(I1BossActionManager) {
    using Self = I1BossActionManager;
    Field("vents", &Self::vents);
    Field("ignitionTime", &Self::ignitionTime);
    Field("flameTime", &Self::flameTime);
    Field("placer1", &Self::landminePlacer1);
    Field("placer2", &Self::landminePlacer2);
    Field("fireSound", &Self::fireAudio);
    Field("mineSound", &Self::placeLandmineAudio);
    Operation("KeyEvent_PlaceLandmines", &Self::KeyEvent_PlaceLandmines);
}

void I1BossActionManager::KeyEvent_PlaceLandmines() {
    landminePlacer1->PlaceLandmine();
    landminePlacer2->PlaceLandmine();
}

void I1BossActionManager::OnStateEnterEvent(const std::string& eventName) {
    ActionManagerBase::OnStateEnterEvent(eventName);
    if (eventName == "ThermalStart") Ignite();
    if (eventName == "ThermalFiring") BreatheFire();
    if (eventName == "ThermalEnd") {
        for (ThermalVent& vent : vents) vent.fireStartFX->SetActive(false);
    }
    if (eventName == "Landmine") Sound::Post(placeLandmineAudio, object);
}

void I1BossActionManager::Ignite() {
    for (ThermalVent& vent : vents) {
        if (!vent.hole->IsAlive()) continue;
        Sound::Post(fireAudio, object);
        EngineExtendAPI::ReActive(vent.fireStartFX);
        vent.mark->Show(ignitionTime, flameTime);
    }
}

void I1BossActionManager::BreatheFire() {
    constexpr float GrowTime = 0.8f, Smallest = 0.01f;
    bool isAnyAlive = false;
    for (ThermalVent& vent : vents) {
        if (!vent.hole->IsAlive()) continue;
        isAnyAlive = true;
        EngineExtendAPI::ReActive(vent.fireFX);
        Tween::ScaleTo(vent.fireConeCollider, 1, GrowTime).From(Vec3(Smallest));
        ActiveAttackObj(vent.mark->object->Name());
    }
    Ref<CommentaryDeskControl> desk = CommentaryDeskControl::Current();
    if (isAnyAlive && desk) desk->OnBossSpecialBehaviourComment("Heat");
}
