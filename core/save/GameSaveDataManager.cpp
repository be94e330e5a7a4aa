/*
 * Holds the save document of the slot being played and makes, loads, writes and deletes the slots
 * on disk. ReadSlot judges what a folder holds without touching the running game; a new or loaded
 * document is then put in place by Use, and currentGameSaveData points the rest of the program to
 * it. Saving goes through BeginSaving, which collects all parts and commits them, after which a
 * routine waits for the result. The paths for the current slot follow the static currentSaveIndex,
 * so that is set before any of them is asked for.
 */
#include "core/save/GameSaveDataManager.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/GameSaveData.h"
#include "core/save/PlayTimeRecorder.h"
#include "core/save/ScreenCaptureManager.h"
#include "core/save/forms/SavingDataPanel.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/runtime/Guard.h"
#include "frontend/ConfirmPanel.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/Sword.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"

// The index is static and outlives the object, so it is put back to -1 to match a manager without
// a document.
GameSaveDataManager::GameSaveDataManager() { ResetCurrentSaveIndex(); }
// Defaulted here because the header only declares GameSaveData, and unique_ptr needs the whole
// type to delete it.
GameSaveDataManager::~GameSaveDataManager() = default;

// --- Places

std::string GameSaveDataManager::GetDataRootPath() { return Files::UserFolder() + "/Data/"; }

std::string GameSaveDataManager::GetSaveRootPathWithIndex(int index) {
    return GetDataRootPath() + "Save" + std::to_string(index) + "/";
}

std::string GameSaveDataManager::GetSaveCapturePath(int index) {
    std::string folder = GetSaveRootPathWithIndex(index) + SCREENCAPTURE_FOLDER;
    Files::MakeFolder(folder);
    return folder;
}

// For slot 1 and post 22 the path ends in Save1/ScreenCapture/microblog_22.png.
std::string GameSaveDataManager::GetCurrentMicroblogCaptureFile(int microblogID) {
    return GetCurrentSaveCapturePath() + MICROBLOG_CAPTURE_NAME_PREFIX + std::to_string(microblogID) + ".png";
}

// --- Slots

bool GameSaveDataManager::HasSaveFile() {
    // Saves are written while the game goes on, so pending ones are finished before the folders
    // are looked at.
    SaveFile::Finish();
    for (int index = 0; index < MAX_SAVE_SLOTS; ++index) {
        if (!Files::List(GetSaveRootPathWithIndex(index)).empty()) return true;
    }
    return false;
}

SaveFile::State GameSaveDataManager::ReadSlot(int index, std::unique_ptr<GameSaveData>& document) {
    // The caller gets a document only for Whole and Flawed; in the other cases it stays empty.
    document.reset();
    std::string folder = GetSaveRootPathWithIndex(index), path = folder + SAVE_FILE_NAME;
    Value backpack;
    // The backpack is read just to learn whether it is broken. A missing one doesn't end the check
    // here.
    if (SaveFile::Read(folder + BackpackData::FILE_NAME, backpack) == SaveFile::State::Broken) {
        return SaveFile::State::Broken;
    }
    auto made = std::make_unique<GameSaveData>();
    SaveFile::State state = SaveFile::ReadRecord(path, *made);
    if (state == SaveFile::State::Whole || state == SaveFile::State::Flawed) document = std::move(made);
    // Backpack and swords without their story.
    const bool holdsMore = !Files::List(folder).empty() || !Files::List(folder + "Sword").empty();
    // A folder with a backpack but no main file counts as Broken, not Missing. Otherwise LoadData
    // would take the slot for an empty one and start a new save over what is left.
    return state == SaveFile::State::Missing && holdsMore ? SaveFile::State::Broken : state;
}

void GameSaveDataManager::DeleteSlot(int index) {
    SaveFile::Finish();
    std::string folder = GetSaveRootPathWithIndex(index);
    // Without its final slash the path names the folder itself, which is moved as a whole.
    folder.pop_back();
    if (!Files::Exists(folder)) return;
    // Half a save must not be left when the game is ended meanwhile.
    std::string deleted = GetDataRootPath() + ".deleted";
    // An earlier deletion may have been cut short and left this folder behind, in the way of the
    // move. If the move fails all the same, the slot is deleted where it is.
    Files::Delete(deleted);
    Files::Delete(Files::Move(folder, deleted) ? deleted : folder);
}

void GameSaveDataManager::Use(std::unique_ptr<GameSaveData> newDocument) {
    // This destroys the document before it, so currentGameSaveData is set anew below. Both flags
    // are cleared as well: whoever wants a temporary save must set them after this call.
    document = std::move(newDocument);
    isTemporary = wouldOverwriteGame = false;
    currentGameSaveData = document.get();
}

void GameSaveDataManager::CreateNewSaveData(int saveIndex) {
    if (saveIndex == currentSaveIndex) return;
    Log::Info("SaveIndex:", currentSaveIndex, "->", saveIndex);
    currentSaveIndex = saveIndex;
    MakeDocument();
}

void GameSaveDataManager::MakeDocument() {
    // Comes first, since Plot and the daily check work on the document that Use puts in place.
    Use(std::make_unique<GameSaveData>());
    PlayTimeRecorder::Begin(0);
    // The table's entries may still carry the results of the save that was played before.
    for (auto& [id, battle] : GameConfig::BattleInfoDataDic()) battle->ClearSaveData();
    GamePlotData& plot = Plot();
    plot.ApplyFreeBossChallengeData(GameConfig::BattleInfoDataDic());
    plot.InitUnlockCommentator();
    Ref<L10NManager> language = L10NManager::instance;
    // Both ids become 0 in Chinese, and 6 in other languages or when there is no L10NManager.
    plot.commentatorId = plot.commentatorSubId = language && language->IsChinese() ? 0 : 6;
    BackpackData::Instance().CreateNew();
    Sword::CreateNew();
    CheckAndUpdateDailyInfo();
    // Raised last, so that listeners find the plot, backpack and swords already set up.
    OnSaveDataLoaded(*document);
}

bool GameSaveDataManager::LoadData(int saveIndex) {
    // Read into a local first: when the slot is Broken, the index and document of the running game
    // are still untouched.
    std::unique_ptr<GameSaveData> read;
    SaveFile::State state = ReadSlot(saveIndex, read);
    if (state == SaveFile::State::Broken) return false;
    currentSaveIndex = saveIndex;
    Sword::tempSwordDataJson.clear();
    Sword::tempFreestyleSwordDataJson.clear();
    // A flawed file still gave a document, and the next save writes to the same name, so the file
    // is kept aside before that. The index must be set by now, because the file name is built from
    // it.
    if (state == SaveFile::State::Flawed) SaveFile::KeepAside(GetCurrentSaveFileName());
    if (read) {
        // Has to come before the move, which leaves `read` empty.
        PlayTimeRecorder::Begin(read->GameStatData.playedTime);
        Use(std::move(read));
    } else {
        SaveData(true);
    }
    Plot().InitUnlockCommentator();
    CheckAndUpdateDailyInfo();
    BackpackData::Instance().LoadData();
    BattleManager::TempResourceManager().TakeFromSave();
    OnSaveDataLoaded(*document);
    return true;
}

static void ShowSavingSign() {
    UIManager::Instance()->ShowUIForm<SavingDataPanel>();
    // On game time, and in whatever scene the player is by then.
    auto close = [] { UIManager::Instance()->CloseUIForm<SavingDataPanel>(); };
    Routines::Start(CommonUtil::DelayDoAction(2, close));
}

// Runs on after SaveData has returned, so the caller of SaveData doesn't learn how the writing
// ended.
static Routine TellWhenWritten() {
    if (co_await SaveFile::Written()) {
        Log::Info("Saving...Ok");
    } else if (Ref<HintMessagePanel> messages = HintMessagePanel::Instance()) {
        messages->ShowPopMessage("SavingDataPanel.Failed", 5);
    }
}

// Passes mayStay as false again, so a further failure brings the same question back, until the
// writing succeeds or the player leaves anyway.
static Routine TryAgain(SceneType destination) {
    co_await NextFrame();   // the question closes first
    GameSaveDataManager::Instance().SaveAndLeave(destination, false);
}

static Routine LeaveWhenWritten(SceneType destination, bool mayStay) {
    // Copies the destination, because the question keeps this function after the routine has
    // ended.
    auto leave = [destination] { SceneSwitchManager::LoadScene(destination); };
    if (co_await SaveFile::Written()) {
        Log::Info("Saving...Ok");
        leave();
        co_return;
    }
    Question question = {.title = "SavingDataPanel.Failed.Title",
                         .content = "SavingDataPanel.Failed.Leave",
                         .onConfirm = leave,
                         .confirm = "SavingDataPanel.Failed.LeaveAnyway",
                         .cancel = "SavingDataPanel.Failed.Stay",
                         .mustBeRead = true};
    // With mayStay no onCancel is set, and cancelling leads to no other scene. Without it,
    // cancelling starts another attempt.
    if (!mayStay) {
        question.onCancel = [destination] { Routines::Start(TryAgain(destination)); };
        question.cancel = "SavingDataPanel.Failed.TryAgain";
    }
    ConfirmPanel::Ask(question);
}

void GameSaveDataManager::SaveData(bool isNewSave) {
    if (BeginSaving(isNewSave)) Routines::Start(TellWhenWritten());
}

void GameSaveDataManager::SaveAndLeave(SceneType destination, bool mayStay) {
    // With nothing to save there is nothing to wait for, so the scene changes at once.
    if (!BeginSaving(false)) return SceneSwitchManager::LoadScene(destination);
    Routines::Start(LeaveWhenWritten(destination, mayStay));
}

bool GameSaveDataManager::BeginSaving(bool isNewSave) {
    // Refuses when no slot is chosen, when a temporary save would replace a real one, and when
    // there is no document. The last doesn't matter for a new save, whose document is made below.
    if (currentSaveIndex < 0 || wouldOverwriteGame || (!document && !isNewSave)) {
        Log::Warning("no slot is being played, nothing is saved");
        return false;
    }
    Log::Info("Saving...");
    Guard::Run("the saving sign", ShowSavingSign);
    if (isNewSave) MakeDocument();
    BackpackData::Instance().SaveData();
    Sword::Save();
    // This and the next call come before Json::Write: what they put into the document later would
    // miss this save.
    document->GameStatData.BeforeSaveAction();
    BattleManager::TempResourceManager().KeepInSave();
    // The text is made here, so changes to the document from now on wait for the next save.
    SaveFile::Add(GetCurrentSaveFileName(), Json::Write(*document));
    SaveFile::Commit();
    if (ScreenCaptureManager::instance) ScreenCaptureManager::instance->ScreenCapture(true, 60);
    return true;
}

void GameSaveDataManager::ChangeSlot(int index, const std::function<void(GamePlotData&)>& change) {
    if (index == currentSaveIndex) {
        change(Plot());
        return SaveData();
    }
    std::unique_ptr<GameSaveData> other;
    // A Flawed slot is left alone too, since writing it back would replace the file without the
    // KeepAside that LoadData does first.
    if (ReadSlot(index, other) != SaveFile::State::Whole) return;   // deleted, for example
    change(other->GamePlotData);
    SaveFile::Add(GetSaveRootPathWithIndex(index) + SAVE_FILE_NAME, Json::Write(*other));
    SaveFile::Commit();
}

void GameSaveDataManager::AutoGenerateTempSaveData() {
    if (Scenes::ActiveName() == "HomeScene" || currentGameSaveData) return;
    Log::Info("Auto generate temp save data");
    CreateNewSaveData(0);
    // Set after CreateNewSaveData, because Use clears both flags on the way.
    isTemporary = true;
    // If slot 0 already has a main file, BeginSaving refuses from now on and that file stays as it
    // is.
    wouldOverwriteGame = Files::Exists(GetCurrentSaveFileName());
}
