// Where the rig puts the camera for pictures of the player and the bosses.
#include "core/startup/SceneStartSetting.h"
#include "core/util/CommonUtil.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Physics.h"
#include "player/PlayerManager.h"
#include "player/camera/CameraController.h"
#include "player/camera/InteractiveCameraManager.h"

#include <algorithm>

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

// Behind the fence the picture would be black. The less room there is, the more it is taken from above, over the
// drones.
static void StayBeforeFence(SceneObject& camera, const Vec3& way) {
    constexpr float Margin = 0.3f, Rise = 1.1f;
    const float wanted = Length(way);
    if (wanted == 0) return;
    const Vec3 from = camera.Position() - way, direction = Normalized(way);
    const float free = CommonUtil::CheckIfMovementHitWall(from, direction, wanted, Margin);
    const float missing = wanted - std::max(free, 0.0f);
    camera.SetPosition(camera.Position() - direction * missing + Up * (missing * Rise));
}

// Who looks up at something high is pushed down behind the player, and below the floor it is black, too.
static Vec3 AboveFloor(const Vec3& from, const Vec3& way) {
    constexpr float Lowest = 0.6f;
    return {way.x, std::max(way.y, Lowest - from.y), way.z};
}

// Whoever saves in the locker room often faces a machine or somebody: then he is taken from beside it.
static void TurnToFreeSight(SceneObject& camera, const Vec3& offset, const Vec3& target) {
    constexpr float BeforeLens = 1;   // what is so near hides too much, also beside the line of sight
    const LayerMask things = Layers::Mask({"Default", "Ground", "Unit"});
    const Quat facing = camera.Rotation();
    for (float angle : {0, 60, -60, 120, -120}) {
        camera.SetRotation(facing * AngleAxis(angle, Up));
        const Vec3 place = camera.Position() + camera.DirectionToWorld(offset), way = place - target;
        if (!Physics::Raycast(target, Normalized(way), Length(way), things) &&
            Physics::OverlapSphere(place, BeforeLens, things, Triggers::Ignore).empty())
            return;
    }
    camera.SetRotation(facing);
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
            if (!SceneStartSetting::IsInBattle())
                TurnToFreeSight(camera, cameraPositionOffset, targetAimingPosition);
            break;
        case CameraAimingType::Boss:
            if (player) cameraPositionOffset = {1.5f, 1.5f, -5};
            CopyPose(camera, player);
            break;
    }
    // The offset is along the axes of the turned camera, except beside the player.
    if (cameraType != CameraAimingType::Player) lookAtTarget();
    const Vec3& offset = cameraPositionOffset;
    for (const Vec3& step : {Vec3{offset.x, offset.y, 0}, Vec3{0, 0, offset.z}}) {
        Vec3 way = camera.DirectionToWorld(step);
        if (SceneStartSetting::IsInBattle()) way = AboveFloor(camera.Position(), way);
        camera.SetPosition(camera.Position() + way);
        // The locker room's walls can be looked through from behind.
        if (SceneStartSetting::IsInBattle()) StayBeforeFence(camera, way);
    }
    lookAtTarget();
}
