#include "yard/YardCamera.h"

#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/VirtualCamera.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(YardCamera) {
    Field("closeUp", &YardCamera::closeUp);
    Operation("CutToCloseUp", &YardCamera::CutToCloseUp);
}

void YardCamera::OnUpdate() {
    if (!Time::IsPaused() && Input::WentDown(InputConsts::Perform)) CutToCloseUp(1.5f);
}

void YardCamera::Shake(float strength, float seconds) {
    if (!instance) return;
    instance->StopRoutine("Shake");
    instance->StartRoutine(instance->ShakeFor(strength, seconds), "Shake");
}

Routine YardCamera::ShakeFor(float strength, float seconds) {
    Ref<CameraNoise> noise = Get<CameraNoise>();
    noise->amplitude = strength;
    co_await RealSeconds(seconds);
    noise->amplitude = 0;
}

void YardCamera::CutToCloseUp(float seconds) {
    StopRoutine("CloseUp");
    StartRoutine(ShowCloseUp(seconds), "CloseUp");
}

Routine YardCamera::ShowCloseUp(float seconds) {
    closeUp->SetEnabled(true);
    co_await Seconds(seconds);
    closeUp->SetEnabled(false);
}
