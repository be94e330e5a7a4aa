#include "units/hitboxes/HitFeedback.h"

#include "core/util/EngineExtendAPI.h"
#include "player/camera/CameraController.h"
#include "units/UnitBase.h"

namespace HitFeedback {

void Shake(const ShakeParams& shake, float sizeFactor, float extraDuration) {
    if (!shake.IsValid() || !CameraController::instance) return;
    CameraController::instance->DoShake(shake.shakeSize * sizeFactor, shake.shakeDuration + extraDuration,
                                        shake.shakeFrequency, true, shake.fadeOut, shake.fadeTime,
                                        shake.startDelay);
}

void Zoom(const ZoomParams& zoom, Ref<UnitBase> target, const std::string& timeScaleKey) {
    if (!zoom.active || target->IsDead()) return;   // a death has a slow motion of its own
    EngineExtendAPI::SlowDown(timeScaleKey, zoom.targetTimeScale, zoom.timeScaleDuration);
    if (CameraController::instance) {
        CameraController::instance->ZoomInCameraShortTime(static_cast<int>(zoom.cameranum), target->object,
                                                          zoom.zoomDuration);
    }
}

}   // namespace HitFeedback
