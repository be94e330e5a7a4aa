// Where the rig puts the camera for pictures of the player and the bosses.
#include "engine/graphics/Camera.h"
#include "player/PlayerManager.h"
#include "player/camera/CameraController.h"
#include "player/camera/InteractiveCameraManager.h"

using CameraAimingType = CameraController::CameraAimingType;

REGISTER_ENUM(CameraAimingType) {
    Member("Main", CameraAimingType::Main);
    Member("Interactive", CameraAimingType::Interactive);
    Member("Player", CameraAimingType::Player);
    Member("Boss", CameraAimingType::Boss);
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
        if (targetAimingPosition != Zero) camera.LookAt(targetAimingPosition);
    };
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    switch (cameraType) {
        case CameraAimingType::Main:
            if (Camera::Main()) CopyPose(camera, Camera::Main()->object);
            break;
        case CameraAimingType::Interactive:
            if (InteractiveCameraManager::instance) {
                CopyPose(camera, InteractiveCameraManager::instance->virtualCameraTransform());
            }
            break;
        case CameraAimingType::Player:
            if (cameraPositionOffset == Zero) cameraPositionOffset = {0, 2, 2.5f};
            if (targetAimingPosition == Zero && player) targetAimingPosition = player->Position() + Up;
            CopyPose(camera, player);
            break;
        case CameraAimingType::Boss:
            if (player) cameraPositionOffset = {1.5f, 1.5f, -5};
            CopyPose(camera, player);
            break;
    }
    // The offset is along the axes of the turned camera, except beside the player.
    if (cameraType != CameraAimingType::Player) lookAtTarget();
    camera.SetPosition(camera.Position() + camera.DirectionToWorld(cameraPositionOffset));
    lookAtTarget();
}
