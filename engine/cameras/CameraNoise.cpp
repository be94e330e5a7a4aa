/*
 * Finds the strongest running noise among an object's components and writes its swings into the
 * view. Nothing moves here yet: CameraView::Shaken turns these numbers into motion.
 */
#include "engine/cameras/CameraNoise.h"

#include "engine/cameras/CameraView.h"

REGISTER_COMPONENT(CameraNoise) {
    Field("amplitude", &CameraNoise::amplitude);
    Field("frequency", &CameraNoise::frequency);
    Field("sway", &CameraNoise::sway);
    Field("turn", &CameraNoise::turn);
}

void CameraNoise::Apply(const SceneObject& object, CameraView& view) {
    const CameraNoise* strongest = nullptr;
    for (Component* component : object.Components()) {
        auto* noise = CastComponent<CameraNoise>(component);
        if (!noise || !noise->IsRunning() || noise->amplitude <= 0) continue;
        if (!strongest || noise->amplitude > strongest->amplitude) strongest = noise;
    }
    // Without a noise the view keeps the shake values it came with.
    if (!strongest) return;
    // The amplitude scales only the swings: 2 makes a sway of 0.25 into 0.5 units, at the same
    // frequency.
    view.sway = strongest->sway * strongest->amplitude;
    view.turn = strongest->turn * strongest->amplitude;
    view.shakeFrequency = strongest->frequency;
}
