#include "player/camera/InteractiveCameraManager.h"

#include "engine/cameras/VirtualCamera.h"

REGISTER_COMPONENT(InteractiveCameraManager) { Operation("SetActive", &InteractiveCameraManager::SetActive); }

void InteractiveCameraManager::OnStart() {
    m_VirtualCamera = Get<VirtualCamera>();
    SetActive(false);
}

void InteractiveCameraManager::SetActive(bool active) {
    if (m_VirtualCamera) m_VirtualCamera->SetEnabled(active);
}

Ref<SceneObject> InteractiveCameraManager::virtualCameraTransform() const {
    return m_VirtualCamera ? Ref<SceneObject>(m_VirtualCamera->object) : nullptr;
}
