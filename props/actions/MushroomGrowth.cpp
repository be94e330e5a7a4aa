#include "props/actions/MushroomGrowth.h"

#include "engine/Templates.h"
#include "engine/tween/Tween.h"

REGISTER_COMPONENT(MushroomGrowth) {}

static constexpr float GrowthStep = 0.1f;   // seconds

void MushroomGrowth::Grow(float factor, Ref<SceneObject> effectTemplate) {
    if (!growth) {
        playerOffset = object->FindChild("Model");
        ownScale = object->LocalScale();
        playerOffsetPreviousScale = playerOffset->LocalScale();
        if (effectTemplate) eatMushroomEffectObject = Instantiate(effectTemplate, playerOffset);
    }
    StopRoutine(growth);
    growth = StartRoutine(Live(factor));
}

Routine MushroomGrowth::Live(float factor) {
    constexpr float LargeFor = 10.2f;   // eleven with the flickering before
    co_await Flicker(factor);
    Tween::ScaleTo(object, ownScale * factor, GrowthStep);
    co_await Seconds(LargeFor);
    Tween::ScaleTo(object, ownScale, GrowthStep);
    co_await Seconds(GrowthStep);
    co_await Flicker(factor);
    if (eatMushroomEffectObject) eatMushroomEffectObject->Destroy();
}

Routine MushroomGrowth::Flicker(float factor) {
    constexpr int Pulses = 4;
    for (int step = 0; step < 2 * Pulses; ++step) {
        Tween::ScaleTo(playerOffset, playerOffsetPreviousScale * (step % 2 == 0 ? factor : 1), GrowthStep);
        co_await Seconds(GrowthStep);
    }
}
