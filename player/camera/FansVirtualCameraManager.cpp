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

bool FansVirtualCameraManager::IsOn() {
    Ref<VirtualCamera> camera = instance ? instance->Get<VirtualCamera>() : nullptr;
    return camera && camera->IsEnabled();
}

void FansVirtualCameraManager::OnUpdate() {
    if (IsOn()) Rena::KeepAside(object->Rotation());
}

void FansVirtualCameraManager::ClearTarget() {
    if (Ref<VirtualCamera> camera = Get<VirtualCamera>()) camera->SetEnabled(false);
}
