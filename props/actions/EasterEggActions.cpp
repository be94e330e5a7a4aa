#include "props/actions/EasterEggActions.h"

#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "props/PickableProp.h"
#include "props/actions/MushroomGrowth.h"
#include "props/actions/TimeStop.h"

REGISTER_COMPONENT(PropAction_Wrench) { Field("delay", &PropAction_Wrench::timeToFollowPlayer); }
REGISTER_COMPONENT(PropAction_EasterEggMushroom) {
    Field("growth", &PropAction_EasterEggMushroom::AddValue);
    Field("effect", &PropAction_EasterEggMushroom::eatMushroomEffectPrefab);
}
REGISTER_COMPONENT(PropAction_XPDaApple) {}

void PropAction_Wrench::OnUpdate() {
    timer += Time::Delta();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (player && timer > timeToFollowPlayer) Get<PickableProp>()->SetMoveToTarget(player->object);
}

void PropAction_Wrench::DoActionToUnit(Ref<UnitBase> actionUnit) {
    actionUnit->HitFly({0, 5, 0});
    Sound::Post("Play_Hit_Sword_hit_metal", object);
    if (CameraController::instance) CameraController::instance->DoShake(0.5f, 0.5f);
}

void PropAction_EasterEggMushroom::DoActionToUnit(Ref<UnitBase> actionUnit) {
    constexpr float Pace = 0.3f, SlowFor = 0.3f;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    Sound::Post("Play_Prop_Mushroom", actionUnit->object);
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::PROP_MUSHROOM, Pace, SlowFor);
    if (CameraController::instance)
        CameraController::instance->ZoomInCameraShortTime(0, player->object, 0.08f);
    player->object->GetOrAdd<MushroomGrowth>()->Grow(1 + AddValue, eatMushroomEffectPrefab);
}

void PropAction_XPDaApple::DoActionToUnit(Ref<UnitBase> actionUnit) {
    SceneObject::New("Time Stop")->Add<TimeStop>()->Begin(actionUnit);
}
