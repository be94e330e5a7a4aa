#include "core/save/ScreenCaptureManager.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/data/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/timelines/TimelineClip.h"

REGISTER_COMPONENT(ScreenCaptureManager) {}

namespace {

// Marks what the camera of static pictures films.
class GenerateAndSaveStaticImage : public Component {};
REGISTER_COMPONENT(GenerateAndSaveStaticImage) {}

}   // namespace

void ScreenCaptureManager::ScreenCapture(bool shouldOverwrite, int microblogID, bool isSaveFile,
                                         CameraAimingType cameraType, const Vec3& cameraOffset,
                                         const Vec3& aimingTarget, float zoomIn) {
    Ref<CameraController> rig = CameraController::instance;
    if (!rig || !rig->screenCaptureCamera) return;
    if (isSaveFile && std::exchange(SkipNextTimeSaveScreenCapture, false)) return;
    Routines::Start(TakeInTurn(
        this, {shouldOverwrite, microblogID, isSaveFile, cameraType, cameraOffset, aimingTarget, zoomIn}));
}

// There is one camera, and a post's picture may be asked for together with a save. The routine belongs to nobody: many
// save as they leave, and what is left stands still.
Routine ScreenCaptureManager::TakeInTurn(Ref<ScreenCaptureManager> self, Request request) {
    while (self && self->isTaking) co_await NextFrame();
    if (!self) co_return;
    self->isTaking = true;
    Ref<CameraController> rig = CameraController::instance;
    rig->SetScreenCaptureCameraPositionAndRotation(request.aiming, request.offset, request.target);
    Ref<Camera> camera = rig->screenCaptureCamera;
    camera->fieldOfView = request.fieldOfView;
    camera->SetEnabled(true);
    co_await NextFrame();
    co_await EndOfFrame();
    if (!self) co_return;
    camera->DrawIfMissed();
    self->isTaking = false;
    self->Capture(request.overwrites, request.post, request.isOfSlot);
    camera->SetEnabled(false);
}

// Packing a picture takes longer than a frame may.
static Routine SaveInBackground(Picture picture, std::string path) {
    auto save = [picture = std::move(picture), path = std::move(path)] { picture.Save(path); };
    co_await InBackground(std::move(save));
}

void ScreenCaptureManager::Capture(bool shouldOverwrite, int microblogID, bool isSaveFile) {
    // A scene that was started by itself only borrows its slot.
    if (GameSaveDataManager::CurrentSaveIndex() < 0 || GameSaveDataManager::Instance().IsTemporary()) return;
    Ref<Camera> camera = CameraController::instance->screenCaptureCamera;
    std::string path = isSaveFile ? GameSaveDataManager::GetCurrentSaveCaptureFile()
                                  : GameSaveDataManager::GetCurrentMicroblogCaptureFile(microblogID);
    if (!shouldOverwrite && Files::Exists(path)) return;
    Routines::Start(SaveInBackground(camera->Target()->Read(), std::move(path)));
}

// In a cutscene: takes the picture of the slot, which the next save then leaves alone.
class ScreenCaptureBehaviour : public TimelineClip {
public:
    void OnBegin() override {
        Ref<ScreenCaptureManager> manager = ScreenCaptureManager::instance;
        if (!manager) return;
        manager->ScreenCapture(true, 0, true, CameraController::CameraAimingType::Main, Vec3(0), Vec3(0), 45);
        ScreenCaptureManager::SkipNextTimeSaveScreenCapture = true;
    }
};

REGISTER_RECORD(ScreenCaptureBehaviour) {}
