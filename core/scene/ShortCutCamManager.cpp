#include "core/scene/ShortCutCamManager.h"

#include "core/config/BattleFieldSize.h"
#include "core/startup/SceneStartSetting.h"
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
    if (SceneStartSetting::IsInBattle()) SwingInside(place->Root()->Position());
    if (asChild) object->SetParent(place);
}

// Behind the fence nothing else would be seen. To the one side, to the other, farther to the one, ...
void ShortCutCamManager::SwingInside(const Vec3& fighter) {
    constexpr float Margin = 1, Step = 30;   // units, degrees
    for (int swing = 1; swing < 12; ++swing) {
        if (Length(Flat(Position())) < BattleFieldSize::MAX_RADIUS - Margin) return;
        object->RotateAround(fighter, Up, (swing % 2 ? Step : -Step) * static_cast<float>(swing));
    }
}

void ShortCutCamManager::ActiveShortCutCam() { ShortCutCam()->SetEnabled(true); }

void ShortCutCamManager::StopShortCutCam() {
    ShortCutCam()->SetEnabled(false);
    object->SetParent(nullptr);
}
