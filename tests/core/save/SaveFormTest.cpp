#include "tests/core/save/SaveTest.h"

#include "core/save/forms/SaveSlot.h"
#include "core/save/forms/SaveSlotPanel.h"
#include "core/save/forms/SavingDataPanel.h"
#include "engine/data/Files.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "ui/framework/UIManager.h"
#include "ui/panels/QuitGameOption.h"

namespace {

class SaveFormTest : public SaveTest {
public:
    static std::string SlotFile(int slot) {
        return GameSaveDataManager::GetSaveRootPathWithIndex(slot) + GameSaveDataManager::SAVE_FILE_NAME;
    }
    static void Fill(int slot, const char* savedAt, int story) {
        Files::Write(SlotFile(slot), Log::Join(R"({"GamePlotData":{"StoryPlotIndex":)", story,
                                               R"(},"GameStatData":{"playedTime":90000,"lastSaveDateTime":")",
                                               savedAt, "\"}}"));
    }
    static Ref<SaveSlotPanel> Open(bool isNewGame) {
        SaveSlotPanel::isNewGame = isNewGame;
        Ref<SaveSlotPanel> panel = UIManager::Instance()->ShowUIForm<SaveSlotPanel>();
        Run(0.5f);
        return panel;
    }
    // A page of the menu with one button.
    template <class Page>
    static bool SavesWhenConfirmed() {
        Ref<SceneObject> object = SceneObject::New("Page");
        object->SetActive(false);
        Ref<Button> button = MakeObject<Button>();
        object->Add<Page>()->confirmButton = button;
        object->SetActive(true);
        Files::Delete(SlotFile(0));
        button->Click();
        SaveFile::Finish();
        return Files::Exists(SlotFile(0));
    }
};

}   // namespace

TEST_F(SaveFormTest, TheSlotThatWasPlayedLastIsChosenFirst) {
    struct Case {
        std::vector<const char*> savedAt;   // by slot
        int expected;
    };
    for (const Case& c : {Case{{"", "", ""}, 0}, Case{{"2024-05-02T10:00:00", "", "2024-05-02T10:00:00"}, 2},
                          Case{{"", "2024-05-03T10:00:00", "2024-05-02T10:00:00"}, 1}}) {
        for (int slot = 0; slot < 3; ++slot) {
            GameSaveDataManager::DeleteSlot(slot);
            if (*c.savedAt[static_cast<size_t>(slot)]) Fill(slot, c.savedAt[static_cast<size_t>(slot)], 35);
        }
        Ref<SaveSlotPanel> panel = UIManager::Instance()->PreloadUIForm<SaveSlotPanel>();
        EXPECT_EQ(panel->firstSelectObject->Get<SaveSlot>()->saveIndex, c.expected);
        UIManager::Instance()->object->Destroy();
        Frames(1);
    }
}

TEST_F(SaveFormTest, ASlotIsContinuedWithWhatItShows) {
    Fill(1, "2024-05-02T10:00:00", 35);
    Saves().CreateNewSaveData(1);
    Ref<SaveSlotPanel> panel = Open(false);
    EXPECT_EQ(Saves().CurrentSaveIndex(), -1);
    SaveSlot& slot = *panel->SaveSlots()[1];
    EXPECT_EQ(slot.bossKilledCountLabel->Text(), "2");
    EXPECT_EQ(slot.gameTimeLabel->Text(), "1.01:00:00");
    EXPECT_EQ(slot.lastSaveTimeLabel->Text(), "2024.05.02 10:00:00");
    slot.Get<Button>()->Click();
    panel->SaveSlots()[0]->Get<Button>()->Click();   // too late
    EXPECT_EQ(Saves().CurrentSaveIndex(), 1);
    EXPECT_EQ(Plot().StoryPlotIndex(), 35);
}

TEST_F(SaveFormTest, NothingIsDeletedWithoutAsking) {
    ExpectError("can't be read");
    Fill(0, "2024-05-02T10:00:00", 35);
    Files::Write(SlotFile(1), "half a sa");
    const std::string swordAlone =
        GameSaveDataManager::GetSaveRootPathWithIndex(2) + "Sword/NormalSword.data";
    Files::Write(swordAlone, "{}");
    for (bool isNewGame : {false, true}) {
        Ref<SaveSlotPanel> panel = Open(isNewGame);
        if (isNewGame) panel->SaveSlots()[0]->DoLoad();
        panel->SaveSlots()[1]->DoLoad();
        panel->SaveSlots()[2]->DoLoad();
        Run(0.5f);
        EXPECT_EQ(Saves().CurrentSaveIndex(), -1) << "the player is still being asked";
        EXPECT_TRUE(Files::Exists(SlotFile(0)) && Files::Exists(SlotFile(1)) && Files::Exists(swordAlone));
    }
    // What the dialog itself has to say is no matter of this test.
    std::erase_if(errors, [](const std::string& error) { return error.ends_with("ConfirmPanel"); });
    Ref<SaveSlotPanel> panel = UIManager::Instance()->GetUIForm<SaveSlotPanel>();
    panel->SaveSlots()[0]->StartNewGame();
    EXPECT_FALSE(Files::Exists(SlotFile(0)));
    EXPECT_EQ(Saves().CurrentSaveIndex(), 0);
    EXPECT_EQ(Plot().StoryPlotIndex(), 0);
}

TEST_F(SaveFormTest, TheMenuSavesAlsoBeforeItLeaves) {
    Saves().CreateNewSaveData(0);
    EXPECT_TRUE(SavesWhenConfirmed<SaveGameOption>());
    EXPECT_TRUE(SavesWhenConfirmed<QuitGameOption>());
}

TEST_F(SaveFormTest, TheSavingSignGoesAfterTwoSeconds) {
    Saves().CreateNewSaveData(0);
    Saves().SaveData();
    Run(1.9f);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<SavingDataPanel>());
    Run(0.2f);
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<SavingDataPanel>());
}
