#include "arena/stage/RoomFxController.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"

REGISTER_COMPONENT(RoomFxController) {
    Field("fire", &RoomFxController::FireFxRoot);
    Field("smoke", &RoomFxController::SmokeFxRoot);
    Field("fireworks", &RoomFxController::FireWorkRoot);
    Field("lightWave", &RoomFxController::LightWaveRoot);
    Field("victory", &RoomFxController::victoryRoot);
    Operation("PlayLightWave", &RoomFxController::PlayLightWave);
    Operation("PlayFireFx", &RoomFxController::PlayFireFx);
    Operation("PlaySmokeFx", &RoomFxController::PlaySmokeFx);
}

void RoomFxController::PutOut() {
    for (const Ref<SceneObject>& root : {FireFxRoot, SmokeFxRoot, FireWorkRoot, LightWaveRoot, victoryRoot}) {
        if (root) root->SetActive(false);
    }
}

void RoomFxController::Celebrate() {
    object->SetActive(true);
    if (victoryRoot) victoryRoot->SetActive(true);
    StartRoutine(PlayFireWork());
    StartRoutine(PlayFireAndSmoke());
    PlayLightWave();
}

// Also after a victory has been put out again: some opponents rise once more.
void RoomFxController::PlayLightWave() {
    object->SetActive(true);
    EngineExtendAPI::ReActive(LightWaveRoot);
}

void RoomFxController::PlayFireFx() {
    Sound::Post("Play_Scene_Fire", FireFxRoot);
    EngineExtendAPI::ReActive(FireFxRoot);
}

void RoomFxController::PlaySmokeFx() {
    Sound::Post("Play_Scene_Fire", FireFxRoot);
    EngineExtendAPI::ReActive(SmokeFxRoot);
}

Routine RoomFxController::PlayFireWork() {
    co_await Seconds(5);
    Sound::Post("Play_Scene_BlowFire", FireWorkRoot);
    EngineExtendAPI::ReActive(FireWorkRoot);
}

Routine RoomFxController::PlayFireAndSmoke() {
    co_await Seconds(3);
    PlaySmokeFx();
    co_await Seconds(5);
    PlayFireFx();
}
