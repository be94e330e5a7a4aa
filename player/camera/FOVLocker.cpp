#include "player/camera/FOVLocker.h"

#include "engine/graphics/Camera.h"

REGISTER_COMPONENT(FOVLocker) { Field("m_TargetCamera", &FOVLocker::m_TargetCamera); }

void FOVLocker::OnStart() { m_SelfCamera = Get<Camera>(); }
void FOVLocker::OnLateUpdate() {
    if (m_TargetCamera) m_SelfCamera->fieldOfView = m_TargetCamera->fieldOfView;
}
