#include "tests/core/save/SaveTest.h"

#include "core/save/DateManager.h"
#include "core/save/ScreenCaptureManager.h"
#include "engine/Standstill.h"
#include "engine/Timers.h"
#include "engine/data/Files.h"
#include "engine/graphics/Camera.h"

namespace {
class SaveClocksTest : public SaveTest {};
}   // namespace

TEST_F(SaveClocksTest, PlayedSecondsAreCountedWhileTheRecorderIsOn) {
    Ref<PlayTimeRecorder> recorder = MakeObject<PlayTimeRecorder>();
    Run(3.5f);
    recorder->SetEnabled(false);
    EXPECT_EQ(PlayTimeRecorder::playTime, 4);
    Run(3);
    recorder->SetEnabled(true);
    EXPECT_EQ(PlayTimeRecorder::playTime, 5);
}

TEST_F(SaveClocksTest, ADayThatBeginsWhileTheGameRunsBringsItsGifts) {
    Saves().CreateNewSaveData(0);
    int days = 0, tries = 0;
    DateManager::OnNextDayDelayEvent.Add([&] {
        ++days;
        tries = Saves().GetDailyDollMachineCount();
    });
    MakeObject<DateManager>();
    Saves().UseDailyDollMachineChance();
    Service<Dates>().Set(DateTime(2024, 5, 1, 23, 59, 55));
    Run(4);
    EXPECT_EQ(days, 0);
    Run(3);
    EXPECT_EQ(days, 1);
    EXPECT_EQ(tries, 3);

    Service<Dates>().Set(DateTime(2024, 4, 1, 23, 59, 57));   // it was ahead, and is put right
    Run(2);
    Saves().UseDailyDollMachineChance();
    Run(3);
    EXPECT_EQ(days, 3);
    EXPECT_EQ(tries, 3);
    DateManager::OnNextDayDelayEvent.Clear();
}

TEST_F(SaveClocksTest, ACutscenesPictureOutlivesTheNextSave) {
    Saves().CreateNewSaveData(0);
    Ref<ScreenCaptureManager> pictures = MakeObject<ScreenCaptureManager>();
    std::string slotPicture = GameSaveDataManager::GetCurrentSaveCaptureFile();
    std::string post = GameSaveDataManager::GetCurrentMicroblogCaptureFile(22);
    auto isTaken = [&](const std::string& path) {
        Frames(4);
        return Files::Delete(path);
    };
    pictures->SkipNextTimeSaveScreenCapture = true;
    pictures->ScreenCapture(true, 60);
    EXPECT_FALSE(isTaken(slotPicture)) << "there is no camera rig";

    Ref<SceneObject> rig = SceneObject::New("Rig");
    Ref<Camera> camera = SceneObject::New("Capture", rig)->Add<Camera>();
    camera->UseTexture(8, 6);
    Ref<CameraController> controller = rig->Add<CameraController>();
    controller->screenCaptureCamera = camera;
    pictures->ScreenCapture(true, 60);
    EXPECT_FALSE(isTaken(slotPicture)) << "the request to skip has waited for it";
    pictures->ScreenCapture(true, 60);
    EXPECT_TRUE(camera->IsEnabled());
    EXPECT_TRUE(isTaken(slotPicture));
    EXPECT_FALSE(camera->IsEnabled());

    Files::Write(post, "old");
    auto aiming = CameraController::CameraAimingType::Main;
    pictures->ScreenCapture(false, 22, false, aiming, Vec3(0), Vec3(0), 45);
    Frames(4);
    std::string content;
    EXPECT_TRUE(Files::Read(post, content) && content == "old");

    // A post's picture is neither dropped for the cutscene's, nor taken from where a save puts the camera.
    Files::Delete(post);
    pictures->SkipNextTimeSaveScreenCapture = true;
    pictures->ScreenCapture(true, 22, false, aiming, Vec3(0), Vec3(0), 45);
    pictures->ScreenCapture(true, 60);
    pictures->ScreenCapture(true, 60);
    EXPECT_EQ(camera->fieldOfView, 45);
    EXPECT_TRUE(isTaken(post));
    EXPECT_TRUE(isTaken(slotPicture));

    pictures->ScreenCapture(true, 60);
    Standstill::Set({pictures->object});
    EXPECT_TRUE(isTaken(slotPicture)) << "of whoever saves and leaves at once";
    Standstill::Set({});
}
