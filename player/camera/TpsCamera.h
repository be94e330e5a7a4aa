#pragma once

#include "player/camera/VirtualCamControllerBase.h"

// Looks over the player's shoulder at a point that the sticks move round the player. Off until somebody aims.
class TpsCamera : public VirtualCamControllerBase {
public:
    static inline Ref<TpsCamera> instance;   // of the scene

    Ref<SceneObject> crosshair;    // shown while it is on
    Ref<SceneObject> aimHelper;    // the point; whoever aims turns to it
    float minY = -30, maxY = 30;   // degrees of pitch
    float rotateSpeed = 180;       // degrees a second
    float gamepadSpeedRate = 2;
    bool canControl = false;   // whether the sticks move the point

    void SetAimTarget(Ref<SceneObject> target);   // the point goes to the middle of its model
    void UpdateCameraRotation();

    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void ShowCrosshair(bool show);

    float m_CurrentXAngle = 0;   // degrees
};
