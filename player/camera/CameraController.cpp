#include "player/camera/CameraController.h"

#include "engine/Scenes.h"
#include "engine/graphics/Camera.h"

using CameraAimingType = CameraController::CameraAimingType;

REGISTER_ENUM(CameraAimingType) {
    Member("Main", CameraAimingType::Main);
    Member("Interactive", CameraAimingType::Interactive);
    Member("Player", CameraAimingType::Player);
    Member("Boss", CameraAimingType::Boss);
}

REGISTER_COMPONENT(CameraController) { Field("screenCaptureCamera", &CameraController::screenCaptureCamera); }

void CameraController::OnCreate() {
    instance = this;
    if (!screenCaptureCamera) return;
    if (!screenCaptureCamera->Target()) screenCaptureCamera->UseTexture(800, 600);
    screenCaptureCamera->SetEnabled(false);
}

static void CopyPose(SceneObject& to, Ref<SceneObject> from) {
    if (!from) return;
    to.SetPosition(from->Position());
    to.SetRotation(from->Rotation());
}

void CameraController::SetScreenCaptureCameraPositionAndRotation(CameraAimingType cameraType,
                                                                 Vec3 cameraPositionOffset,
                                                                 Vec3 targetAimingPosition) {
    if (!screenCaptureCamera) return;
    SceneObject& camera = *screenCaptureCamera->object;
    auto lookAtTarget = [&] {
        if (targetAimingPosition != Vec3(0)) camera.LookAt(targetAimingPosition);
    };
    Ref<SceneObject> player = Scenes::FindByTag("Player");
    if (cameraType == CameraAimingType::Player) {
        if (cameraPositionOffset == Vec3(0)) cameraPositionOffset = {0, 2, 2.5f};
        if (targetAimingPosition == Vec3(0) && player) targetAimingPosition = player->Position() + Up;
        CopyPose(camera, player);
    } else {
        if (cameraType == CameraAimingType::Main && Camera::Main()) CopyPose(camera, Camera::Main()->object);
        if (cameraType == CameraAimingType::Boss && player) {
            cameraPositionOffset = {1.5f, 1.5f, -5};
            CopyPose(camera, player);
        }
        lookAtTarget();
    }
    camera.SetPosition(camera.Position() + camera.DirectionToWorld(cameraPositionOffset));
    lookAtTarget();
}
