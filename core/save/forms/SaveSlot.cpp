#include "core/save/forms/SaveSlot.h"

#include "core/save/CurrentPlot.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/forms/SaveSlotPanel.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/graphics/Picture.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/battles/BattleLaunch.h"

#include <algorithm>

REGISTER_COMPONENT(SaveSlot) {
    Field("saveIndex", &SaveSlot::saveIndex);
    Field("EnterSceneType", &SaveSlot::EnterSceneType);
    Field("emptyArchiveGO", &SaveSlot::emptyArchiveGO);
    Field("brokenArchiveGO", &SaveSlot::brokenArchiveGO);
    Field("labelGroupGO", &SaveSlot::labelGroupGO);
    Field("swordIcon", &SaveSlot::swordIcon);
    Field("bossKilledCountLabel", &SaveSlot::bossKilledCountLabel);
    Field("goldLabel", &SaveSlot::goldLabel);
    Field("fansLabel", &SaveSlot::fansLabel);
    Field("gameTimeLabel", &SaveSlot::gameTimeLabel);
    Field("lastSaveTimeLabel", &SaveSlot::lastSaveTimeLabel);
    Field("finishGameStoryRoundIcon", &SaveSlot::finishGameStoryRoundIcon);
}

SaveSlot::SaveSlot() = default;
SaveSlot::~SaveSlot() = default;

void SaveSlot::OnCreate() { Get<Button>()->onClick.Add(this, &SaveSlot::DoLoad); }

void SaveSlot::LoadInfo() {
    state = GameSaveDataManager::ReadSlot(saveIndex, preview);
    if (preview) {
        std::string picture = GameSaveDataManager::GetSaveCaptureFile(saveIndex);
        if (Files::Exists(picture)) swordIcon->sprite = Sprite(Picture::Load(picture));
    }
    Refresh();
}

void SaveSlot::Refresh() {
    emptyArchiveGO->SetActive(state == SaveFile::State::Missing);
    brokenArchiveGO->SetActive(state == SaveFile::State::Broken);
    labelGroupGO->SetActive(preview != nullptr);
    swordIcon->object->SetActive(preview && swordIcon->sprite);
    finishGameStoryRoundIcon->SetActive(preview && preview->GamePlotData.GameStoryRound > 1);
    if (!preview) return;
    const GameStatisticsData& statistics = preview->GameStatData;
    // The tutorial is no boss. The last one leaves the story where it is.
    int beaten = std::max(preview->GamePlotData.Chapter() - 1, 0);
    if (preview->GamePlotData.GameStoryRound > 1) ++beaten;
    bossKilledCountLabel->SetText(Text::Write(beaten));
    goldLabel->SetText(Format("{0:N0}", statistics.GoldCount()));
    fansLabel->SetText(Format("{0:N0}", statistics.FansCount()));
    gameTimeLabel->SetText(Text::WriteSpan(statistics.playedTime));
    lastSaveTimeLabel->SetText(statistics.lastSaveDateTime.Format("yyyy.MM.dd HH:mm:ss"));
}

void SaveSlot::DoLoad() {
    // A second press must not change the slot of a game that is about to begin.
    if (SceneSwitchManager::IsLoadingScene()) return;
    if (state == SaveFile::State::Missing) return StartNewGame();
    if (state == SaveFile::State::Broken || SaveSlotPanel::isNewGame) return AskBeforeNewGame();
    Continue();
}

void SaveSlot::Continue() {
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    if (!saves.LoadData(saveIndex)) return LoadInfo();
    if (CurrentPlot().StoryPlotIndex() != 0) {
        SceneSwitchManager::LoadScene(EnterSceneType);
    } else {
        BattleLaunch::BeginTutorial();
    }
}

void SaveSlot::AskBeforeNewGame() {
    std::string texts = "HomePanel.SaveCoverConfirmPanel.";
    bool isBroken = state == SaveFile::State::Broken;
    ConfirmPanel::Ask({.title = texts + "NonEmpty.Warning",
                       .content = texts + (isBroken ? "Broken.ConfirmMessage" : "NonEmpty.ConfirmMessage"),
                       .onConfirm =
                           [self = Ref(this)] {
                               if (self) self->StartNewGame();
                           },
                       .mustBeRead = true});
}

void SaveSlot::StartNewGame() {
    GameSaveDataManager::DeleteSlot(saveIndex);
    GameSaveDataManager& saves = GameSaveDataManager::Instance();
    saves.CreateNewSaveData(saveIndex);
    GamePlotData& plot = CurrentPlot();
    plot.GameDifficulty = 0;
    plot.SetStoryPlotIndex(0);
    BattleLaunch::BeginTutorial();
}
