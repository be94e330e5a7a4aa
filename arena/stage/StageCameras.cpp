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
    constexpr float Lasts = 0.1f, Interval = 1 / 60.0f;
    constexpr float Farthest = 0.005f;   // of the screen
    Ref<Camera> camera = Camera::Main();
    for (double end = Time::Now() + Lasts; camera && !Time::HasCome(Time::Now(), end);) {
        camera->viewport = {Random::Range(-Farthest, Farthest), Random::Range(-Farthest, Farthest), 1, 1};
        co_await Seconds(Interval);
    }
    if (camera) camera->viewport = {0, 0, 1, 1};
}
