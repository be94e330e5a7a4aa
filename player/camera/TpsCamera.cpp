#include "player/camera/TpsCamera.h"

#include "core/util/EngineExtensions.h"
#include "engine/cameras/VirtualCamera.h"
#include "player/PlayerManager.h"
#include "player/input/FingerLook.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(TpsCamera) {
    Field("crosshair", &TpsCamera::crosshair);
    Field("aimHelper", &TpsCamera::aimHelper);
    Field("minY", &TpsCamera::minY);
    Field("maxY", &TpsCamera::maxY);
    Field("rotateSpeed", &TpsCamera::rotateSpeed);
    Field("gamepadSpeedRate", &TpsCamera::gamepadSpeedRate);
}

void TpsCamera::OnAwake() {
    instance = this;
    SetEnabled(false);
    VirtualCamControllerBase::OnAwake();
    if (PlayerManager::instance) ControlCm->follow = PlayerManager::instance->PlayerObject();
    ControlCm->lookAt = aimHelper;
    ShowCrosshair(false);
}

void TpsCamera::OnEnable() {
    VirtualCamControllerBase::OnEnable();
    ShowCrosshair(true);
    m_CurrentXAngle = 0;
}

void TpsCamera::OnDisable() {
    VirtualCamControllerBase::OnDisable();
    ShowCrosshair(false);
}

void TpsCamera::ShowCrosshair(bool show) {
    if (crosshair) crosshair->SetActive(show);
}

void TpsCamera::SetAimTarget(Ref<SceneObject> target) {
    aimHelper->SetPosition(EngineExtensions::GetCenter(target));
}

void TpsCamera::OnUpdate() {
    if (canControl) UpdateCameraRotation();
}

void TpsCamera::UpdateCameraRotation() {
    using namespace InputConsts;
    Vec2 axis = PlayerInputManager::GetNormalizedAxis2D(Move_Horizontal, Move_Vertical);
    if (axis == Vec2(0)) {
        constexpr float FingerRate = 2;   // so that the view keeps up with it
        axis = PlayerInputManager::GetAxis2D(Look_Horizontal, Look_Vertical) + FingerLook() * FingerRate;
    }
    axis *= Time::Delta() * rotateSpeed * (PlayerInputManager::UseGamepad() ? gamepadSpeedRate : 1);

    aimHelper->SetForward(ControlCm->object->Forward());
    const SceneObject& center = *ControlCm->follow;
    aimHelper->RotateAround(center.Position(), Up, axis.x);
    m_CurrentXAngle -= axis.y;
    if (m_CurrentXAngle >= minY && m_CurrentXAngle <= maxY) {
        aimHelper->RotateAround(center.Position(), center.Right(), -axis.y);
    }
    // One degree beyond the limit, so that the way back begins at once.
    m_CurrentXAngle = Clamp(m_CurrentXAngle, minY - 1, maxY + 1);
}
