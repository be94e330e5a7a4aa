#pragma once

#include "engine/Component.h"

class Camera;

// The camera rig of a scene with the player in it.
class CameraController : public Component {
public:
    // What a picture for the save or the social app is taken of.
    enum class CameraAimingType { Main = 0, Interactive = 1, Player = 2, Boss = 3 };

    static inline Ref<CameraController> instance;   // of the scene

    Ref<Camera> screenCaptureCamera;   // off except while a picture is taken; may be missing

    // The offset goes along the axes of what the camera starts from, then it looks at `targetAimingPosition`.
    // Zero vectors stand for the usual place of the type.
    void SetScreenCaptureCameraPositionAndRotation(CameraAimingType cameraType, Vec3 cameraPositionOffset,
                                                   Vec3 targetAimingPosition);

    void OnCreate() override;
};
