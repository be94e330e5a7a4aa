#include "core/scene/ShortCutCamManager.h"

#include "engine/cameras/VirtualCamera.h"

REGISTER_COMPONENT(ShortCutCamManager) {
    Operation("SetToTransform", &ShortCutCamManager::SetToTransform);
    Operation("ActiveShortCutCam", &ShortCutCamManager::ActiveShortCutCam);
    Operation("StopShortCutCam", &ShortCutCamManager::StopShortCutCam);
}

void ShortCutCamManager::OnCreate() {
    instance = this;
    StopShortCutCam();
}

Ref<VirtualCamera> ShortCutCamManager::ShortCutCam() { return object->GetOrAdd<VirtualCamera>(); }

void ShortCutCamManager::SetToTransform(Ref<SceneObject> place, bool asChild) {
    object->SetPosition(place->Position());
    object->SetRotation(place->Rotation());
    if (asChild) object->SetParent(place);
}

void ShortCutCamManager::ActiveShortCutCam() { ShortCutCam()->SetEnabled(true); }

void ShortCutCamManager::StopShortCutCam() {
    ShortCutCam()->SetEnabled(false);
    object->SetParent(nullptr);
}
