#include "battle/BattleManager.h"
#include "battle/story/StoryTeller.h"
#include "core/config/GameConfig.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/save/Lists.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/ui/controls/Button.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/battles/BattleInfoItem.h"
#include "frontend/battles/BattleInfoListPanel.h"
#include "frontend/battles/BattleLaunch.h"
#include "frontend/battles/ChooseBattlePanel.h"
#include "skills/SkillTypes.h"
#include "social/blog/MicroblogConfig.h"
#include "tests/battle/career/CareerTest.h"
#include "ui/hud/HudHintManager.h"

namespace {

class StoryRoadTest : public CareerTest {
public:
    static Ref<SceneObject> Goal() {
        Ref<HudHintManager> markers = HudHintManager::instance;
        markers->ShowPlotHudHint();
        Ref<SceneObject> hint = markers->plotHudHint()->Target();
        if (!hint) hint = markers->matchHudHint()->Target();
        return hint ? hint->Parent() : nullptr;
    }
    static int SavedIndex() {
        SaveFile::Finish();
        std::unique_ptr<GameSaveData> saved;
        GameSaveDataManager::ReadSlot(0, saved);
        return saved ? saved->GamePlotData.StoryPlotIndex() : -1;
    }
    // What the list at the lift offers by itself.
    static Ref<BattleInfoItem> ChooseAtLift() {
        Use(Thing("Lift"));
        Ref<BattleInfoItem> item =
            UIManager::Instance()->GetUIForm<ChooseBattlePanel>()->currentSelectedPanel->CurrentSelectedItem;
        BattleLaunch::Choose(item->ChallengeData());
        EXPECT_TRUE(SitThrough());
        return item;
    }
    static void ComeBack(bool hasWon) {
        BattleManager::TempResourceManager().isMatchLose = !hasWon;
        EnterRoom(hasWon ? BattleManager::nextWinPlotID : BattleManager::nextLosePlotID);
        ASSERT_TRUE(SitThrough());
    }
};

}   // namespace

TEST_F(StoryRoadTest, TheMarkersLeadFromTheFirstTalkToTheLastBattle) {
    std::set<int> news;
    EnterRoom(10);
    ASSERT_TRUE(SitThrough());
    for (int chapter = 1; chapter <= 14; ++chapter) {
        SCOPED_TRACE(chapter);
        while (Goal() != Thing("Lift")) {
            int before = Plot().StoryPlotIndex();
            news.insert(before);
            ASSERT_EQ(SavedIndex(), before) << "each step is kept";
            Use(Goal());
            ASSERT_TRUE(SitThrough());
            ASSERT_GT(Plot().StoryPlotIndex(), before);
        }
        ASSERT_EQ(SavedIndex(), chapter * 10 + 5);
        const auto expected =
            chapter == 1 ? HudHintItem::IconType::Fight : HudHintItem::IconType::Performance;
        Ref<HudHintManager> markers = HudHintManager::instance;
        const bool hasCupTheOther = bool(markers->plotHudHint()->Target());
        EXPECT_EQ((hasCupTheOther ? markers->plotHudHint() : markers->matchHudHint())->Icon(), expected);
        if (chapter > 1 && chapter < 14) {
            ASSERT_EQ(ChooseAtLift()->battleType, BattleInfoItem::BattleType::PerformanceMatch);
            Statistics().SetPerformanceMatchCount(chapter - 1);
        }
        for (bool wins : {false, true}) {
            if (chapter > 1 && chapter < 14 && !wins) ComeBack(true);   // from the show
            Ref<BattleInfoItem> boss = ChooseAtLift();
            ASSERT_EQ(boss->BossIndex(), chapter);
            ASSERT_TRUE(boss->IsUnlocked());
            ComeBack(wins);
        }
    }
    EXPECT_EQ(Plot().StoryPlotIndex(), 145) << "the last battle has the end";

    ++Plot().GameStoryRound;   // as the credits do
    EnterRoom(145);
    news.insert(Plot().NewsIndex());
    for (const auto& [id, post] : MicroblogConfig::microblogConfigDict()) {
        bool isOut = Contains(Plot().microblogIDList, id);
        EXPECT_EQ(isOut, post.postPlotId != MicroblogConfig::PostedByPlayer) << "post " << id;
    }
    for (const auto& [id, user] : FollowingUserConfig::followingUserConfigDict())
        EXPECT_EQ(Contains(Plot().followingUserIDList, id), user.followPlotId != 0) << "user " << id;
    CsvStreamReader lines = CsvStreamReader::FromAsset(GameConfig::CFG_BUBBLE_CONVERSATION);
    for (int row = 2; row <= lines.RowCount(); ++row) {
        auto first = news.lower_bound(lines.Int(row, 2));
        EXPECT_TRUE(first != news.end() && *first < lines.Int(row, 3)) << lines.Cell(row, 4);
    }
}

TEST_F(StoryRoadTest, EveryIndexHasAMarkerAndEveryoneHasSomethingToSay) {
    EnterRoom(15);
    for (int index = 10; index < 150; ++index) {
        Plot().SetStoryPlotIndex(index);
        EXPECT_TRUE(Goal()) << index;
    }
    Plot().GameStoryRound = 2;
    for (int index : {15, 145}) {
        EnterRoom(index);
        ASSERT_TRUE(SitThrough());
        Thing("Diriva")->SetActive(true);
        for (const char* name :
             {"Marquee", "Tavrek", "Tavrek", "Till", "Till", "Solder", "Solder", "Mopp", "Mopp", "Hong",
              "Hong", "Goo", "Diriva", "Charger", "Mirror", "Printer", "Doll Machine", "Archive"}) {
            Use(Thing(name));
            EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled()) << name;
            EXPECT_TRUE(SitThrough()) << name;
        }
        EXPECT_EQ(Plot().hasCatEar, index == 15) << "Goo lends his ears, and takes them back";
    }
    EXPECT_EQ(Plot().hasPassedSidePlotIndexList.size(), 5u);
    EXPECT_TRUE(std::ranges::any_of(BackpackData::Instance().GetUsingSkinItemList(),
                                    [](const BackpackItemInfo& part) { return part.itemId == 40122; }))
        << "Tavrek has painted the body green";
}

TEST_F(StoryRoadTest, WhoHadThePartInTavreksColourStillWearsIt) {
    BackpackData::Instance().Add(40122, 1);
    EnterRoom(55);
    ASSERT_TRUE(SitThrough());
    StoryTeller::instance->object->FindChild("Sides")->Get<Flowchart>()->Run("Side2");
    ASSERT_TRUE(SitThrough());
    EXPECT_TRUE(BackpackData::Instance().Find(40122)->itemInfo.isUsing);
}

TEST_F(StoryRoadTest, TheArchiveKnowsTheBossesWhoWereBeaten) {
    EnterRoom(45);
    EXPECT_TRUE(SitThrough());
    for (int boss : {1, 3, 4}) EXPECT_EQ(Contains(Plot().unlockedDataIds, 100 + boss), boss < 4) << boss;
}

TEST_F(StoryRoadTest, WhoVisitsSolderHasAllChipsByTheEnd) {
    constexpr size_t OfTheStory = 2;
    for (auto [index, chips] : {std::pair{55, 2u}, {95, 10u}, {145, 20u}}) {
        EnterRoom(index);
        ASSERT_TRUE(SitThrough());
        for (int visit = 0; visit < 2; ++visit) {
            Use(Thing("Solder"));
            ASSERT_TRUE(SitThrough());
        }
        EXPECT_EQ(Plot().unlockedSkillChips.size(), chips) << index;
    }
    EXPECT_GE(Plot().unlockedSkillChips.size() + OfTheStory,
              GameConfig::skillChipTypeDic(SkillType::Active).size() +
                  GameConfig::skillChipTypeDic(SkillType::Passive).size());
}

TEST_F(StoryRoadTest, TheStoryWaitsForTheResultsAndKeepsThem) {
    BattleResultRewardDetailPanel::needShow = true;
    BattleManager::TempResourceManager().lastGetBasicGold = 400;
    int gold = BackpackData::Instance().Gold();
    EnterRoom(20);
    Run(8);
    EXPECT_FALSE(Service<Dialogs>().Say().IsShown());
    UIManager::Instance()->GetUIForm<BattleResultRewardDetailPanel>()->continueButton->Click();
    ASSERT_TRUE(RunUntil([] {
        if (!Service<Dialogs>().Say().IsShown()) PressKey();   // new fans introduce themselves
        return Service<Dialogs>().Say().IsShown();
    }));
    EXPECT_EQ(SavedIndex(), 20);
    RestartGame();
    ASSERT_TRUE(Saves().LoadData(0));
    EXPECT_EQ(BackpackData::Instance().Gold(), gold + 400);
}

TEST_F(StoryRoadTest, AFlowchartThatBreaksOffGivesTheControlsBack) {
    EnterRoom(15);
    for (bool isDestroyed : {false, true}) {
        Use(Thing("Mopp"));
        PlayerInputManager::SetPlayerActionEnabled(true);   // as a form does that closes
        Frames(2);
        EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
        isDestroyed ? Thing("Mopp")->Destroy() : Thing("Mopp")->Get<Flowchart>()->StopAll();
        Frames(3);
        EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
        EXPECT_FALSE(Service<Dialogs>().Say().IsShown());
    }
}

TEST_F(StoryRoadTest, ARoomThatIsTriedByItselfLeavesTheFirstSlotAlone) {
    EnterRoom(35);
    ASSERT_EQ(SavedIndex(), 35);
    RestartGame();
    Scenes::Load("RestScene");
    Frames(6);
    Saves().SaveData();
    EXPECT_EQ(SavedIndex(), 35);
}
