// How the rig shakes its cameras.
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/VirtualCamera.h"
#include "player/camera/CameraController.h"

void CameraController::DoShake(float shakeSize, float lastTime, float shakeFrequency, bool forceShake,
                               bool fadeOut, float fadeOutTime, float startDelay) {
    constexpr float amplitudePerSize = 3, frequencyPerUnit = 0.1f;
    if (_lastShakeSize > shakeSize && !forceShake) return;
    StopShake();
    // On the common host: it goes on when the rig is switched off for a moment.
    m_ShakeAction =
        Routines::Start(ShakeAction(shakeSize * amplitudePerSize, lastTime, shakeFrequency * frequencyPerUnit,
                                    fadeOut, fadeOutTime, startDelay));
    _lastShakeSize = shakeSize;
}

Routine CameraController::ShakeAction(float amplitude, float lastTime, float frequency, bool fadeOut,
                                      float fadeOutTime, float startDelay) {
    Ref<CameraController> rig(this);   // may be gone after a wait
    co_await Seconds(startDelay);
    if (!rig) co_return;
    _lastShakeCamera = CurrentVirtualCam();
    SetShake(_lastShakeCamera, amplitude, frequency);
    co_await Seconds(lastTime);
    if (!rig) co_return;
    if (!fadeOut) {
        StopShake();
        co_return;
    }
    auto fade = [camera = _lastShakeCamera, frequency](float now) { SetShake(camera, now, frequency); };
    m_FadeOutTweener.Kill();
    m_FadeOutTweener = Tween::Value(amplitude, 0, fadeOutTime, fade);
    m_FadeOutTweener.Target(rig).OnComplete([rig] { rig->StopShake(); });
}

void CameraController::StopShake() {
    SetShake(_lastShakeCamera, 0, 0);
    m_FadeOutTweener.Kill();
    Routines::Stop(m_ShakeAction);
    _lastShakeSize = 0;
}

void CameraController::SetShake(Ref<VirtualCamera> camera, float size, float frequency) {
    Ref<CameraNoise> noise = camera ? camera->Get<CameraNoise>() : nullptr;
    if (!noise) return;
    noise->amplitude = size;
    noise->frequency = frequency;
}
