#include "player/camera/FansVirtualCameraManager.h"

#include "engine/cameras/VirtualCamera.h"
#include "player/PlayerManager.h"

REGISTER_COMPONENT(FansVirtualCameraManager) {}

void FansVirtualCameraManager::SetTargetFans(Ref<SceneObject> fans) {
    Ref<VirtualCamera> camera = Get<VirtualCamera>();
    if (!camera || !PlayerManager::instance) return;
    camera->follow = PlayerManager::instance->PlayerObject();
    camera->lookAt = fans;
    camera->SetEnabled(true);
}

void FansVirtualCameraManager::ClearTarget() {
    if (Ref<VirtualCamera> camera = Get<VirtualCamera>()) camera->SetEnabled(false);
}
