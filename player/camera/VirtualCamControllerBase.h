#pragma once

#include "engine/tween/Tween.h"

class VirtualCamera;

// Owns one virtual camera, on its object or below: the camera is on while this is.
class VirtualCamControllerBase : public Component {
public:
    float OriginFov = 40;   // degrees; where zooms return to
    Ref<VirtualCamera> ControlCm;

    // Scaled seconds: until it is there, how long it stays, and the way back. Begins from OriginFov.
    virtual void ZoomInCameraShortTime(float fov, float zoomLastTime, float zoomInTime, float zoomOutTime);
    void ResetZoom(float time);

    virtual void OnAwake();   // when it is created

    void OnCreate() override { OnAwake(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    Tween Zoom(float fov, float time);

    Tween ZoomInTweener, ZoomOutTweener;
};
