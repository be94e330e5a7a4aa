#include "player/camera/VirtualCamControllerBase.h"

#include "engine/cameras/VirtualCamera.h"

REGISTER_COMPONENT(VirtualCamControllerBase) {
    Operation("ZoomInCameraShortTime", &VirtualCamControllerBase::ZoomInCameraShortTime);
    Operation("ResetZoom", &VirtualCamControllerBase::ResetZoom);
}

void VirtualCamControllerBase::OnAwake() {
    ControlCm = object->GetBelow<VirtualCamera>(Which::All);
    OriginFov = 40;
    ControlCm->fieldOfView = OriginFov;
    ControlCm->SetEnabled(IsEnabled());
}

void VirtualCamControllerBase::OnEnable() { ControlCm->SetEnabled(true); }

void VirtualCamControllerBase::OnDisable() {
    if (ControlCm) ControlCm->SetEnabled(false);
}

Tween VirtualCamControllerBase::Zoom(float fov, float time) {
    return Tween::To(ControlCm, &VirtualCamera::fieldOfView, fov, time);
}

void VirtualCamControllerBase::ZoomInCameraShortTime(float fov, float zoomLastTime, float zoomInTime,
                                                     float zoomOutTime) {
    ZoomInTweener.Kill();
    ZoomOutTweener.Kill();
    ControlCm->fieldOfView = OriginFov;
    ZoomInTweener = Zoom(fov, zoomInTime).OnComplete([this, zoomLastTime, zoomOutTime] {
        ZoomOutTweener = Zoom(OriginFov, zoomOutTime).Delay(zoomLastTime);
    });
}

void VirtualCamControllerBase::ResetZoom(float time) {
    ZoomInTweener.Kill();
    ZoomOutTweener.Kill();
    Zoom(OriginFov, time);
}
