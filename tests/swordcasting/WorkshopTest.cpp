#include "engine/data/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Feed.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/text/Label.h"
#include "player/input/InputConsts.h"
#include "social/KorvaleSystem.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/sword/SwordRecipes.h"
#include "swordcasting/workshop/SwordCastingCameraController.h"
#include "swordcasting/workshop/SwordCastingManager.h"
#include "swordcasting/workshop/grids/CubeGridCreator.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"
#include "swordcasting/workshop/grids/GridCube.h"
#include "tests/swordcasting/SwordTest.h"

namespace {

using Input::PadElement;

// The app is open at the workshop, and the player owns everything. All is done by finger or pad.
class WorkshopTest : public SwordTest {
public:
    WorkshopTest() {
        CurrentPlot().SetStoryPlotIndex(25);
        CurrentPlot().firstTimeOpenSwordCastingSystem = CurrentPlot().firstTimeOpenFansSystem = false;
        Backpack().GenerateSwordTestData();
        Backpack().Add(BackpackData::SWORD_CASTING_PERMISSION_VOUCHER_ID, 1);
        Instantiate("KorvaleSystem");
        KorvaleSystem::Open(KorvaleSystemTab::Weapon, false);
        Run(0.5f);
    }

    static SwordCastingManager& Workshop() { return *SwordCastingManager::Instance(); }
    static Ref<SceneObject> At(const std::string& path) { return Workshop().object->FindPath(path); }
    static void Stroke(const Vec2& from, const Vec2& to) {
        for (const Vec2& place : {from, to}) {
            Input::Feed::Touch(1, place);
            Frames(1);
        }
        Input::Feed::LiftFinger(1);
        Frames(2);
    }
    static void Touch(Ref<SceneObject> control, float thenWait = 0.3f) {
        ASSERT_TRUE(control && control->IsActiveInHierarchy());
        Vec2 middle = control->Get<Rect>()->ScreenBox().Center();
        Stroke(middle, middle);
        Run(thenWait);
    }
    static void Pad(PadElement button, float thenWait = 0.3f) {
        Input::Feed::Press(button);
        Frames(2);
        Input::Feed::Release(button);
        Run(thenWait);
    }
    static void UsePad() {
        Input::Feed::ConnectGamepad(1, "Pad", "Pad");
        Input::Feed::UseGamepad(1);
        Pad(PadElement::LeftStick);
    }
    static void Press(int action, float thenWait = 0.3f) {
        Tap(action);
        Run(thenWait);
    }

    static Ref<GridCube> BodyCell(int y) {
        return CubeGridManager::Instance()->GridOf(SwordPartType::Body)->CellAt({0, y});
    }
    static Vec2 OnScreen(Ref<GridCube> cell) {
        return Vec2(SwordCastingCameraController::Instance()->Get<Camera>()->ToScreen(cell->Position()));
    }
    static int Painted() {
        int count = 0;
        for (int y = 0; y < 24; ++y) count += BodyCell(y)->HasBlock();
        return count;
    }
    static void BeginPainting() {
        Touch(At("Modes/Blocks"));
        Touch(At("Selector/Freestyle/Edit"), 2);
        Touch(At("Brush/Tools/Place"));
    }
    size_t BlocksInHand() const { return Held().DataInUse()[SwordPartType::Body].blockInfos.size(); }
};

}   // namespace

TEST_F(WorkshopTest, TheSwordInTheHandChangesWhenThePartsAreTogetherAgain) {
    Touch(At("Selector/Types")->Child(1), 2.2f);
    Touch(At("Viewer/Parts/List/Content")->Child(1));
    EXPECT_EQ(At("Right/Properties/Attack/Value")->Get<Label>()->Text(), "0<color=#59DB8FFF>+2→2</color>");
    Touch(At("Selector/Types")->Child(0));
    Touch(At("Viewer/Parts/List/Content")->Child(2));
    Touch(At("Buttons/Cancel"));
    KorvaleSystem::Close();
    EXPECT_TRUE(KorvaleSystem::IsShow());
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::Body], 3011);

    Touch(At("Buttons/Combine"), 2);
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::Body], 3021);
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::Head], 3010) << "that one was only tried";
    EXPECT_EQ(Held().GetSwordProperty().attack, 2);
    SwordData marked = SwordRecipes::OfPartsInUse();
    for (auto& part : Held().data.partInfos) {
        EXPECT_EQ(part.swordPartItemId, marked[part.partType].swordPartItemId);
        EXPECT_EQ(part.combinePosition, marked[part.partType].combinePosition);
    }
    KorvaleSystem::Close();
    EXPECT_FALSE(KorvaleSystem::IsShow());
}

TEST_F(WorkshopTest, UpgradesCostGoldAndWaitForTheStory) {
    Touch(At("Selector/Types")->Child(0), 2.2f);
    struct Case {
        int gold, levelAfter, goldAfter;
    };
    for (Case each : {Case{49, 0, 49}, {50, 1, 0}, {500, 2, 400}, {500, 2, 500}}) {
        Backpack().SetGold(each.gold);
        Touch(At("Viewer/Parts/Upgrade"));
        EXPECT_EQ(Backpack().Find(3010)->itemInfo.level, each.levelAfter);
        EXPECT_EQ(Backpack().Gold(), each.goldAfter);
    }
}

TEST_F(WorkshopTest, AStrokeLeavesNoGapsAndCanBeUndone) {
    size_t before = BlocksInHand();
    BeginPainting();
    Stroke(OnScreen(BodyCell(3)), OnScreen(BodyCell(20)));
    EXPECT_EQ(Painted(), 18);
    Touch(At("Brush/Tools/Undo"));
    Touch(At("Brush/Tools/Undo"));
    Touch(At("Brush/Tools/Redo"));
    EXPECT_TRUE(BodyCell(19)->HasBlock() && !BodyCell(20)->HasBlock());
    Touch(At("Brush/Tools/Remove"));
    Stroke(OnScreen(BodyCell(3)), OnScreen(BodyCell(3)));
    Touch(At("Brush/Tools/Redo"));
    EXPECT_EQ(Painted(), 16) << "nothing is done again after something new";

    Touch(At("Buttons/Save"), 3);
    EXPECT_EQ(BlocksInHand(), before + 16);
    EXPECT_TRUE(Files::Exists(SwordFiles::GetFreestyleSwordIconFullName(Held().CurrentFreestyleName())));
}

TEST_F(WorkshopTest, TheGameMayEndWhileThePartsStillComeTogether) {
    auto endGame = [] {
        Saves().SaveData();
        SaveFile::Finish();
    };
    auto blocksOnDisk = [] {
        return SwordFiles::ReadAllFreestyle().begin()->second[SwordPartType::Body].blockInfos.size();
    };
    Touch(At("Selector/Types")->Child(1), 2.2f);
    Touch(At("Viewer/Parts/List/Content")->Child(1));
    Touch(At("Buttons/Confirm"));
    Touch(At("Buttons/Combine"), 0);
    endGame();
    EXPECT_EQ(SwordFiles::ReadNormal().sword->Find(SwordPartType::Body)->swordPartItemId, 3021);
    Run(3);

    const size_t before = blocksOnDisk();
    BeginPainting();
    Stroke(OnScreen(BodyCell(3)), OnScreen(BodyCell(20)));
    Touch(At("Buttons/Save"), 0);
    endGame();
    EXPECT_EQ(blocksOnDisk(), before + 18);
    const std::string picture = SwordFiles::GetFreestyleSwordIconFullName(Held().CurrentFreestyleName());
    EXPECT_FALSE(Files::Exists(picture)) << "it shows the sword as it was";
}

TEST_F(WorkshopTest, ASwordThatIsSavedWithoutAChangeStaysAsItIs) {
    SwordData before = Held().freestyleDataDict.begin()->second;
    BeginPainting();
    Touch(At("Buttons/Save"), 3);
    for (const auto& part : Held().DataInUse().partInfos)
        EXPECT_EQ(part.combinePosition, before[part.partType].combinePosition);
    EXPECT_EQ(std::ranges::count(Sound::PostedSounds(), "Play_Workshop_Join", &Sound::Posted::event), 4)
        << "one for each blade and ridge";
}

TEST_F(WorkshopTest, APickedBlockIsInHandAndTwoFingersMoveTheViewOnly) {
    Touch(At("Modes/Blocks"));
    Touch(At("Selector/Freestyle/Edit"), 2);
    Touch(At("Viewer/Blocks/List/Content")->Child(0));   // picked from the start
    Stroke(OnScreen(BodyCell(3)), OnScreen(BodyCell(5)));
    EXPECT_EQ(Painted(), 3);

    const WorkshopView before = SwordCastingCameraController::Instance()->WantedView();
    Vec2 first = OnScreen(BodyCell(10)), second = OnScreen(BodyCell(14));
    Input::Feed::Touch(1, first);
    Frames(3);
    Input::Feed::Touch(2, second);
    Frames(2);
    for (int step = 1; step <= 5; ++step) {
        Input::Feed::Touch(1, first + Vec2(0, 20 * step));
        Input::Feed::Touch(2, second + Vec2(30 * step, 20 * step));
        Frames(1);
    }
    Input::Feed::LiftFinger(2);
    Frames(2);
    Input::Feed::Touch(1, first);
    Frames(2);
    Input::Feed::LiftFinger(1);
    Frames(2);
    const WorkshopView after = SwordCastingCameraController::Instance()->WantedView();
    EXPECT_LT(after.distance, before.distance);
    EXPECT_NE(after.center, before.center);
    EXPECT_EQ(Painted(), 3);
    Touch(At("Brush/Tools/Undo"));
    EXPECT_EQ(Painted(), 2) << "what was not meant is not to be undone either";
}

TEST_F(WorkshopTest, DiscardingBringsBackWhatWasCleared) {
    BeginPainting();
    Touch(At("Brush/Tools/Clear"));
    Run(0.5f);
    Press(InputConsts::ExtraConfirm, 0.5f);
    EXPECT_TRUE(CubeGridManager::Instance()->GridOf(SwordPartType::Head)->IsEmpty());
    Touch(At("Buttons/Cancel"));
    Run(0.5f);
    Press(InputConsts::ExtraConfirm, 0.8f);
    Ref<CubeGridCreator> blade = CubeGridManager::Instance()->GridOf(SwordPartType::LeftBlade);
    EXPECT_FALSE(blade->IsEmpty() || Workshop().StartCasting());
    EXPECT_EQ(blade->object->LocalPosition().x, -3.5f);
}

TEST_F(WorkshopTest, APadChangesPartsAndPaints) {
    UsePad();
    Pad(PadElement::Down);
    Press(InputConsts::UISubmit, 2.2f);
    Pad(PadElement::Down);
    Pad(PadElement::RightTrigger);   // the next type
    Pad(PadElement::Down);
    Press(InputConsts::UISubmit);
    Pad(PadElement::X, 2);
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::Body], 3021);
    EXPECT_EQ(Held().swordPartItemIdDict[SwordPartType::LeftBlade], 3022);

    Pad(PadElement::Y);
    Press(InputConsts::UISubmit, 2.2f);
    UsePad();
    for (int step = 0; step < 3; ++step) Pad(PadElement::Up);
    Pad(PadElement::RightTrigger);
    EXPECT_EQ(BodyCell(12)->BlockId(), 1033) << "the first block is still picked";
    Pad(PadElement::LeftStick);
    EXPECT_EQ(Painted(), 0);
    Pad(PadElement::A, 0.5f);
    EXPECT_FALSE(UI::Selected()) << "the mark lies on a block behind the question";
    Pad(PadElement::A, 0.5f);
    Press(InputConsts::UISubmit, 3);
    EXPECT_FALSE(Workshop().StartCasting());
}

TEST_F(WorkshopTest, RenamedAndDeletedSwordsDoNotComeBack) {
    Touch(At("Modes/Blocks"));
    Touch(At("Selector/Freestyle/Create"));
    Touch(At("Create Panel/Name/Yes"));
    Touch(At("Create Panel/Start/No"), 1);
    EXPECT_TRUE(Held().DataInUse().IsEmpty());
    Touch(At("Selector/Freestyle/Edit"), 2);
    Touch(At("Buttons/Save"), 3);

    Touch(At("Selector/Freestyle/Load"));
    EXPECT_TRUE(At("Swords Panel/Window/List/Content")->Child(1)->FindPath("No Picture")->IsActive());
    Touch(At("Swords Panel/Window/List/Content")->Child(0));
    Touch(At("Swords Panel/Choices/Window/Delete"));
    Run(0.5f);
    Press(InputConsts::ExtraConfirm, 0.5f);
    Touch(At("Swords Panel/Window/List/Content")->Child(0));
    EXPECT_FALSE(At("Swords Panel/Choices/Window/Delete")->Get<Button>()->IsInteractable());
    Touch(At("Swords Panel/Choices/Window/Rename"));
    At("Swords Panel/Renaming/Name/Input")->Get<InputField>()->SetText("Nothing");
    Touch(At("Swords Panel/Renaming/Name/Yes"));
    Saves().SaveData();
    SaveFile::Finish();
    EXPECT_EQ(Files::ListFolders(GameSaveDataManager::GetDataRootPath() + "Sword"),
              std::vector<std::string>{"Nothing"});
    EXPECT_EQ(CurrentPlot().freestyleSwordName, "Nothing");

    Press(InputConsts::UICancel);
    EXPECT_TRUE(KorvaleSystem::IsShow() && !At("Swords Panel")->IsActive());
}

TEST_F(WorkshopTest, APadFindsTheListOfSwordsAtTheOneInTheHand) {
    SwordData other;
    for (char name = 'A'; name <= 'L'; ++name) {
        other.swordName = name;
        SwordFiles::WriteFreestyle(other);
    }
    CubeGridManager::Instance()->sword->LoadData(true);
    Touch(At("Modes/Blocks"));
    UsePad();
    At("Selector/Freestyle/Load")->Get<Button>()->Click();
    Run(0.3f);
    Box list = At("Swords Panel/Window/List")->Get<Rect>()->ScreenBox();
    EXPECT_TRUE(list.Contains(UI::Selected()->Get<Rect>()->ScreenBox().Center()));
}
