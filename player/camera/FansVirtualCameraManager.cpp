#include "player/camera/FansVirtualCameraManager.h"

#include "engine/cameras/VirtualCamera.h"
#include "player/PlayerManager.h"
#include "player/drones/Rena.h"

REGISTER_COMPONENT(FansVirtualCameraManager) {}

void FansVirtualCameraManager::SetTargetFans(Ref<SceneObject> fans) {
    Ref<VirtualCamera> camera = Get<VirtualCamera>();
    if (!camera || !PlayerManager::instance) return;
    camera->follow = PlayerManager::instance->PlayerObject();
    camera->lookAt = fans;
    camera->SetEnabled(true);
}

void FansVirtualCameraManager::OnUpdate() {
    Ref<VirtualCamera> camera = Get<VirtualCamera>();
    if (camera && camera->IsEnabled()) Rena::KeepAside(object->Rotation());
}

void FansVirtualCameraManager::ClearTarget() {
    if (Ref<VirtualCamera> camera = Get<VirtualCamera>()) camera->SetEnabled(false);
}
