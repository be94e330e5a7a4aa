#include "arena/stage/StageCameras.h"

#include "engine/Random.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"

REGISTER_COMPONENT(CloseUpController) { Operation("SetCloseUpTarget", &CloseUpController::SetCloseUpTarget); }

REGISTER_COMPONENT(SC_shakeCamera) {}

void CloseUpController::SetCloseUpTarget(Ref<SceneObject> target) {
    Ref<VirtualCamera> camera = Get<VirtualCamera>();
    if (!camera) return;
    if (target) camera->follow = camera->lookAt = target;
    camera->SetEnabled(bool(target));
}

void SC_shakeCamera::shakeCamera() {
    if (instance && !instance->jolt) instance->jolt = instance->StartRoutine(instance->Jolt());
}

Routine SC_shakeCamera::Jolt() {
    constexpr float shakeTime = 0.1f, fps = 60;
    constexpr float shakeDelta = 0.005f;   // of the screen
    Ref<Camera> camera = Camera::Main();
    for (double end = Time::Now() + shakeTime; camera && !Time::HasCome(Time::Now(), end);) {
        camera->viewport = {Random::Range(-shakeDelta, shakeDelta), Random::Range(-shakeDelta, shakeDelta), 1,
                            1};
        co_await Seconds(1 / fps);
    }
    if (camera) camera->viewport = {0, 0, 1, 1};
}
