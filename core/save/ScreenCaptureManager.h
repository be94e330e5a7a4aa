#pragma once

#include "engine/Component.h"
#include "engine/ResetAtStop.h"
#include "player/camera/CameraController.h"

#include <string>

// Takes pictures of the scene for the save slot and for posts of the social app, with a camera of their own.
class ScreenCaptureManager : public Component {
public:
    using CameraAimingType = CameraController::CameraAimingType;

    static inline Ref<ScreenCaptureManager> instance;   // of the scene
    // The next request for the slot is dropped: a cutscene's picture outlives the save after it.
    static inline bool SkipNextTimeSaveScreenCapture = false;
    static inline const ResetAtStop reset{SkipNextTimeSaveScreenCapture};

    // Of the slot if `isSaveFile`, otherwise for a post. It is taken one frame later; `zoomIn` is the field
    // of view in degrees. Without `shouldOverwrite` an old picture stays.
    void ScreenCapture(bool shouldOverwrite, int microblogID, bool isSaveFile, CameraAimingType cameraType,
                       const Vec3& cameraOffset, const Vec3& aimingTarget, float zoomIn);
    // Of the player.
    void ScreenCapture(bool isSaveFile, float zoomIn) {
        ScreenCapture(true, 0, isSaveFile, CameraAimingType::Player, Vec3(0), Vec3(0), zoomIn);
    }
    // What the camera saw last.
    void Capture(bool shouldOverwrite, int microblogID, bool isSaveFile);

    void OnCreate() override { instance = this; }

private:
    struct Request {
        bool overwrites;
        int post;
        bool isOfSlot;
        CameraAimingType aiming;
        Vec3 offset, target;
        float fieldOfView;
    };

    static Routine TakeInTurn(Ref<ScreenCaptureManager> self, Request request);

    bool isTaking = false;
};
