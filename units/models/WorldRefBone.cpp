#include "units/models/WorldRefBone.h"

#include "engine/graphics/Camera.h"
#include "player/PlayerManager.h"
#include "player/camera/CameraController.h"
#include "player/camera/Normal3DCamera.h"

REGISTER_COMPONENT(WorldRefBone) {
    Field("offset", &WorldRefBone::Offset);
    Field("lookAt", &WorldRefBone::LookAtOffsetWithPlayerForward);
    Field("lookAtMovesIt", &WorldRefBone::LookAtOffsetAffectCameraPos);
}

void WorldRefBone::OnStart() {
    object->SetParent(nullptr);
    Ref<CameraController> cameras = CameraController::instance;
    if (cameras && cameras->NormalCamera) object->SetEuler(cameras->NormalCamera->object->Euler());
    Ref<UnitBase> unit = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    if (unit) player = unit->object;
}

void WorldRefBone::OnUpdate() {
    Ref<Camera> camera = Camera::Main();
    if (!player || !camera) return;
    Vec3 lookAt = player->DirectionToWorld(LookAtOffsetWithPlayerForward);
    Vec3 base = player->Position();
    if (LookAtOffsetAffectCameraPos) base += lookAt;
    object->SetPosition(base - Flat(camera->object->Forward()) * Offset.z + Up * Offset.y +
                        camera->object->Right() * Offset.x);
    object->LookAt(base + lookAt);
}
