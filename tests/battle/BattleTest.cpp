#include "battle/BattleManager.h"

#include "arena/audience/AudienceManager.h"
#include "arena/stage/StartMovieControl.h"
#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/save/BattleSceneEventHandler.h"
#include "core/save/BattleTempResourceManager.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"
#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/physics/BoxCollider.h"
#include "engine/runtime/World.h"
#include "engine/services/Device.h"
#include "engine/sound/Sound.h"
#include "engine/timelines/Timeline.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/BattleResultRewardDetailPanel.h"
#include "frontend/ConfirmPanel.h"
#include "frontend/EscMenu.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "tests/core/save/SaveTest.h"
#include "tests/support/ArenaTest.h"
#include "ui/battlehud/BattleEndGoldGainPanel.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/story/StoryDialoguePanel.h"

namespace {

using BattleType = BossChallengeDataBase::BattleType;

// A player, a boss of three parts that can be broken and one that can't, and the judge.
class BattleTest : public SaveTest {
public:
    BattleTest() {
        SceneSwitchManager::AutoInit();
        Saves().CreateNewSaveData(0);
        BattleManager::ClearData();
        Instantiate("Services");
        ArenaTest::SetSceneType(SceneType::BattleScene);
        MakeObject<PlayerManager>();
        MakeObject<Pool>()->poolName = "FX";
        battle = MakeObject<BattleManager>();
        audience = MakeObject<AudienceManager>();
        MakeObject<BattleSceneEventHandler>();
        player = Instantiate<PlayerUnit>("Player");
        boss = MakeBoss(1000, 3);
        Frames(2);
    }

    Ref<UnitBase> MakeBoss(int hp, int partCount) {
        Ref<SceneObject> object = SceneObject::New("Boss");
        object->SetActive(false);
        Ref<UnitCore> core = object->Add<UnitCore>();
        core->StatusData.HpData = hp;
        core->IsBossUnit = true;
        for (int i = 0; i < partCount; ++i) {
            parts.push_back(SceneObject::New("Part", object)->Add<UnitPart>());
            parts.back()->StatusData.HpData = 50;
            parts.back()->Destructible = true;
            parts.back()->object->Add<BoxCollider>();
        }
        SceneObject::New("Turret", object)->Add<UnitPart>();
        object->SetActive(true);
        return core;
    }
    static BattleTempResourceManager& Gains() { return BattleManager::TempResourceManager(); }

    Ref<BattleManager> battle;
    Ref<AudienceManager> audience;
    Ref<PlayerUnit> player;
    Ref<UnitBase> boss;
    std::vector<Ref<UnitPart>> parts;
};

}   // namespace

TEST_F(BattleTest, TheScoreTellsHowItWasFought) {
    EXPECT_EQ(battle->BossUnitList, std::vector{boss}) << "parts are no bosses";
    struct Case {
        const char* what;
        int brokenParts;
        bool isWon;
        float seconds, damage, excitement;
        int expected;
        const char* grade;
    };
    for (const Case& c :
         {Case{"hurt and slow", 0, true, 241, 401, 150, 0, "D"},
          Case{"the limits themselves", 0, true, 240, 400, 151, 3, "D"},
          Case{"the boss still stands", 0, false, 100, 100, 0, 3, "D"},
          Case{"quick", 1, true, 120, 200, 0, 7, "S"}, Case{"fast and clean", 2, true, 100, 0, 200, 11, "S"},
          Case{"all that there is", 3, true, 100, 0, 251, 13, "S"}}) {
        for (int i = 0; i < c.brokenParts; ++i) parts[static_cast<size_t>(i)]->SetHpCurrent(0);
        boss->SetHpCurrent(c.isWon ? 0 : 1000);
        BattleManager::battleRecordTime = c.seconds;
        player->DamageTakenInTotal = c.damage;
        player->IsPerfectState = c.damage == 0;
        audience->exciteCount = c.excitement;
        battle->battleScoreChecker.CheckResult();
        EXPECT_EQ(Gains().lastBattleScore, c.expected) << c.what;
        EXPECT_EQ(BattleScoreChecker::GetResultStringByScore(c.expected), c.grade) << c.what;
    }
    std::string grades;
    for (int score = 3; score <= 7; ++score) grades += BattleScoreChecker::GetResultStringByScore(score);
    EXPECT_EQ(grades, "DCBAS");

    BattleManager::SetCheatMode(true);
    battle->battleScoreChecker.CheckResult();
    EXPECT_EQ(Gains().lastBattleScore, -1);
    BattleManager::battleType = BattleType::BossRush;
    BattleManager::nextChallengeIDList = {1, 2, 3};
    Gains().bossKilledCount = 2;
    battle->battleScoreChecker.CheckResult();
    EXPECT_EQ(Gains().lastBattleScore, 4);
}

// The boss may fall under the last blow of somebody who lies on the sand.
TEST_F(BattleTest, WhoRisesFromAFirstAidKitIsJudgedAsUsual) {
    for (bool hasKit : {true, false}) {
        BattleManager::hasUsedFirstAidKitItem = hasKit;
        for (const Ref<UnitBase>& unit : {Ref<UnitBase>(player), boss}) unit->SetHpCurrent(0);
        battle->battleScoreChecker.CheckResult();
        EXPECT_EQ(battle->battleScoreChecker.Score > 0, hasKit);
    }
}

TEST_F(BattleTest, TheEasyModeIsGoodForOneVictoryInTheGameThatPaidForIt) {
    BattleManager::SetCheatMode(true);
    Saves().SaveData();
    battle->Lose();
    EXPECT_TRUE(BattleManager::IsCheatMode());
    battle->hasEnd = false;
    BattleManager::isDailyChallengeBattle = true;
    battle->Win();
    EXPECT_TRUE(BattleManager::IsCheatMode()) << "it has not counted";
    battle->hasEnd = false;
    BattleManager::ForgetChoice();
    battle->Win();
    EXPECT_FALSE(BattleManager::IsCheatMode());

    Saves().CreateNewSaveData(1);
    EXPECT_FALSE(BattleManager::IsCheatMode());
    ASSERT_TRUE(Saves().LoadData(0));
    EXPECT_TRUE(BattleManager::IsCheatMode());
}

TEST_F(BattleTest, TheFightHasMusicAndSoHasItsEnd) {
    std::vector<float> heard;   // how long the tunes are
    auto listen = [&] {
        Sound::Post("Play_Music_Battle", nullptr, [&](float milliseconds) { heard.push_back(milliseconds); });
        Run(0.1f);
    };
    battle->StartBattle();
    listen();
    battle->Lose();
    listen();
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_NE(heard[0], heard[1]);
}

TEST_F(BattleTest, AVictoryIsBookedOnceAndLeadsToTheRestRoom) {
    BattleManager::currentChallengeId = 1;
    BattleManager::nextWinPlotID = 20;
    Gains().AddTempPickedGold(5);
    battle->StartBattle();
    EXPECT_EQ(Gains().TempPickedGold(), 0) << "left over from before";
    Run(0.5f);
    EXPECT_NEAR(BattleManager::battleRecordTime, 0.5f, 0.03f);
    BattleManager::battleRecordTime = 14.5f;
    UIManager::Instance()->ShowUIForm<BossStatusPanel>();
    boss->SetDead();
    ASSERT_TRUE(battle->hasEnd);
    battle->Lose();
    EXPECT_FALSE(Gains().isMatchLose) << "it has ended already";
    EXPECT_EQ(Plot().StoryPlotIndex(), 20);
    EXPECT_EQ(Gains().uploadToLeaderboardTime, 14500);
    EXPECT_EQ(Gains().lastGetBasicGold, GameConfig::BattleInfoDataDic().Find(1)->get()->basicGoldCount);
    EXPECT_GT(Gains().lastGetBasicFansCount, 0);
    EXPECT_EQ(Gains().lastGetExtraFansCount,
              Gains().lastGetBasicFansCount * (battle->battleScoreChecker.Score - 1));
    EXPECT_TRUE(BattleResultRewardDetailPanel::needShow);
    Run(1);
    EXPECT_FALSE(UIManager::Instance()->IsPanelShow<BossStatusPanel>());
    Ref<Label> countdown = HintMessagePanel::Instance()->GetFixedLabel(FixedLabelType::BottomCenter);
    EXPECT_TRUE(countdown->object->IsActive() && countdown->Text().starts_with("19")) << countdown->Text();
    Run(21);
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene()) << "until a key is pressed";

    battle->hasEnd = false;
    battle->Win();
    EXPECT_EQ(Gains().lastGetBasicGold, 100) << "the first time is over";

    battle->UpdateFansSystem(true, BattleScoreChecker::LOSE_SCORE);   // the boss fell after the player
    EXPECT_EQ(Gains().lastGetBasicFansCount + Gains().lastGetExtraFansCount, 0);
}

// Half a minute goes by between the boss's fall and the results.
TEST_F(BattleTest, WhatWasWonIsThereWheneverTheGameEnds) {
    constexpr int PartOfSword = 3021;
    enum Moment { BossFalls, PartIsPickedUp, ASecondPasses, WindowCloses, PhoneTakesOver, ArenaIsLeft };
    for (Moment moment :
         {BossFalls, PartIsPickedUp, ASecondPasses, WindowCloses, PhoneTakesOver, ArenaIsLeft}) {
        SCOPED_TRACE(moment);
        battle->hasEnd = false;
        BattleManager::currentChallengeId = 1;
        BattleManager::nextWinPlotID = 20;
        battle->StartBattle();
        Gains().AddTempPickedGold(5);
        BattleManager::battleRecordTime = 50;
        battle->Win();
        Frames(2);
        int coins = moment < ASecondPasses ? 5 : 12;
        if (moment > BossFalls) Gains().AddTempItem({PartOfSword});
        Frames(1);
        Gains().AddTempPickedGold(7);
        if (moment == ASecondPasses) Run(1.1f);
        if (moment == WindowCloses) World::RunQuitHooks();
        if (moment == PhoneTakesOver) Service<Device>().WentToBackground();
        if (moment == ArenaIsLeft) SceneSwitchManager::BeforeLoadNewScene();
        const BattleResults before = Gains();

        RestartGame();
        Gains().ClearData(false);   // as the title does
        BattleManager::ClearData();
        BattleResultRewardDetailPanel::needShow = false;
        ASSERT_TRUE(Saves().LoadData(0));
        EXPECT_EQ(Plot().StoryPlotIndex(), 20);
        EXPECT_TRUE(BattleResultRewardDetailPanel::needShow);
        EXPECT_EQ(Gains().TempPickedGold(), coins);
        EXPECT_EQ(Gains().TempItemInfos().size(), moment == BossFalls ? 0u : 1u);
        EXPECT_EQ(Gains().lastGetBasicGold, before.lastGetBasicGold);
        EXPECT_EQ(Gains().lastGetExtraFansCount, before.lastGetExtraFansCount);
        EXPECT_EQ(Gains().uploadToLeaderboardTime, 50000);
        EXPECT_EQ(BattleManager::currentChallengeId, 1);

        int gold = GameSaveDataManager::GetGold();
        Gains().Book();
        Saves().SaveData();
        RestartGame();
        ASSERT_TRUE(Saves().LoadData(0));
        EXPECT_EQ(GameSaveDataManager::GetGold(), gold + coins + before.lastGetBasicGold);
        EXPECT_FALSE(BattleResultRewardDetailPanel::needShow) << "once";
        EXPECT_EQ(Gains().TempPickedGold(), 0);
    }
}

// The gain is shown half a second after the win, maybe in the frame in which the menu has opened.
TEST_F(BattleTest, TheMenuStillHearsItsKeysWhenTheGainIsShown) {
    battle->Win();
    Run(0.45f);
    Ref<BaseUIForm> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
    Time::SetPaused(false);
    Run(0.1f);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<BattleEndGoldGainPanel>());
    EXPECT_EQ(UIManager::CurrentFocusPanel(), menu);
    EXPECT_TRUE(menu->canvasGroup->interactable);
}

TEST_F(BattleTest, ADefeatBringsThePlayerBackAfterThreeSeconds) {
    BattleManager::nextLosePlotID = 10;
    BattleManager::hasUsedFirstAidKitItem = true;
    battle->StartBattle();
    player->SetDead();
    EXPECT_TRUE(Gains().isMatchLose);
    EXPECT_EQ(Gains().lastBattleScore, BattleScoreChecker::LOSE_SCORE);
    EXPECT_EQ(Gains().lastGetBasicFansCount, 0);
    Run(2.9f);
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    Run(0.2f);
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene());

    Gains().AddTempPickedGold(5);
    int gold = GameSaveDataManager::GetGold();
    Run(10);
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    Ref<BattleResultRewardDetailPanel> results =
        UIManager::Instance()->GetUIForm<BattleResultRewardDetailPanel>();
    ASSERT_TRUE(results && results->IsShow());
    EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
    EXPECT_EQ(results->scoreLabel->Text(), "F");
    EXPECT_EQ(results->extraGoldCountLabel->Text(), "+5");
    EXPECT_EQ(GameSaveDataManager::GetGold(), gold) << "not before the player has seen it";
    results->continueButton->Click();
    Run(0.5f);
    EXPECT_EQ(GameSaveDataManager::GetGold(), gold + 5);
    EXPECT_TRUE(UIManager::Instance()->IsPanelShow<StoryDialoguePanel>()) << "the story goes on";
    EXPECT_FALSE(results->IsShow());
}

TEST_F(BattleTest, ThePauseMenuLeadsOutOfABattle) {
    BackpackData::Instance().Add(ItemRepertory::GetBackpackItemInfoById(5012), 1);   // of no use then
    battle->StartBattle();
    Ref<EscMenu> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
    Run(0.3f);
    Ref<SceneObject> other = SceneObject::New("Boss 1");
    other->SetActive(false);
    Ref<BossCoreBase> core = other->Add<BossCoreBase>();
    core->bossID = 1;
    battle->BossUnitList = {core};
    menu->RetryBattle();
    Run(0.6f);
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene()) << "the player is being asked";
    UIManager::Instance()->GetUIForm<ConfirmPanel>()->cancelButton->Click();
    Run(0.3f);
    menu->BackToRestRoom();
    Run(0.6f);
    EXPECT_FALSE(battle->hasEnd) << "here, too";
    UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    Run(0.3f);
    EXPECT_TRUE(battle->hasEnd);
    EXPECT_TRUE(Gains().isMatchLose);

    BattleManager::hasUsedFirstAidKitItem = true;
    menu->RetryBattle();
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene());
    EXPECT_FALSE(BattleManager::hasUsedFirstAidKitItem);
}

TEST_F(BattleTest, QuittingWarnsOfALossOnlyWhileThereIsOne) {
    battle->StartBattle();
    auto question = [] {
        Ref<EscMenu> menu = UIManager::Instance()->ShowUIForm<EscMenu>();
        menu->ExitGame();
        return UIManager::Instance()->GetUIForm<ConfirmPanel>()->contentLabel->Text();
    };
    const std::string warning = L10NManager::GetCurrentL10NContentByKey("EscMenu.Quit.Content");
    EXPECT_EQ(question(), warning);
    Run(1);
    UIManager::Instance()->CloseAllUIForms();
    battle->Win();
    Run(1);
    EXPECT_NE(question(), warning) << "what was won is saved";
}

TEST_F(BattleTest, TheLeaderboardTakesFairTimesOnly) {
    struct Case {
        float seconds;
        bool isDaily, isWeaken;
        int expectedMs;
    };
    for (const Case& c :
         {Case{13.9f, false, false, 0}, Case{14, false, false, 14000}, Case{20, false, true, 0},
          Case{301, false, false, 0}, Case{301, true, false, 301000}}) {
        battle->hasEnd = false;
        Gains().uploadToLeaderboardTime = 0;
        BattleManager::currentChallengeId = 1;
        BattleManager::battleRecordTime = c.seconds;
        BattleManager::isDailyChallengeBattle = c.isDaily;
        BattleManager::isWeaken = c.isWeaken;
        battle->Win();
        EXPECT_EQ(Gains().uploadToLeaderboardTime, c.expectedMs) << c.seconds;
    }
    BattleManager::isDailyChallengeBattle = false;
}

TEST_F(BattleTest, TheCrowdWarmsUpWithTheFight) {
    auto strike = [this](Ref<UnitBase> target, int damage) {
        UnitDamageInfo blow;
        blow.Damage = damage;
        blow.SetUnits(target, player);
        target->ReceiveDamage(blow);
    };
    for (int i = 0; i < 10; ++i) strike(boss, 1);
    EXPECT_EQ(audience->exciteCount, 0.5f) << "a flurry counts once";
    Run(0.12f);
    strike(boss, 1);
    EXPECT_EQ(audience->exciteCount, 1);
    parts[0]->Destructible = true;
    parts[0]->DamageTranslatePercent = 0;
    strike(parts[0], 50);
    EXPECT_EQ(audience->exciteCount, 11);
}

// Its gold is paid with the last stage, not with each.
TEST_F(BattleTest, ABossRushCountsOnThroughItsStages) {
    BattleManager::currentChallengeId = 1;
    BattleManager::battleType = BattleType::BossRush;
    BattleManager::nextChallengeIDList = {1, 2};
    BattleManager::nextBossLevelList = {1, 2};
    battle->StartBattle();
    BattleManager::battleRecordTime = 40;
    player->SetHpPercent(0.1f);
    battle->Win();
    EXPECT_EQ(Gains().bossKilledCount, 1);
    EXPECT_EQ(Gains().lastGetBasicGold, 0);
    EXPECT_TRUE(Plot().passedBattleChallengeIDList.empty());
    player->SetHpPercent(0.5f);
    Run(battle->gameWinWaitDuration + 1.5f);
    EXPECT_EQ(Gains().tempFinalPlayerHpPercent, 0.5f) << "as he leaves, healed by the audience";

    Ref<BattleManager> next = MakeObject<BattleManager>();
    EXPECT_EQ(BattleManager::nextBossLevel, 2);
    player->SetHpPercent(0.2f);
    Gains().tempFinalPlayerHpPercent = 0.5f;
    next->StartBattle();
    EXPECT_EQ(player->HpCurrent(), 100);
    EXPECT_FLOAT_EQ(BattleManager::battleRecordTime, 40);
    next->Win();
    EXPECT_EQ(Gains().bossKilledCount, 2);
    EXPECT_EQ(Gains().lastGetBasicGold, GameConfig::BattleInfoDataDic().Find(1)->get()->basicGoldCount);
}

TEST_F(BattleTest, ASwordLentForARushIsGivenBack) {
    BattleManager::battleType = BattleType::BossRush;
    BattleManager::nextChallengeIDList = BattleManager::nextBossLevelList = {1};
    Sword::s_ShouldForceLoadDefaultSword = true;
    battle->StartBattle();
    battle->Win();
    EXPECT_TRUE(RunUntil([] { return !Sword::s_ShouldForceLoadDefaultSword; }, 40));
}

class DownAtTheEndOfAStage : public BattleTest, public testing::WithParamInterface<bool> {};

TEST_P(DownAtTheEndOfAStage, ThePlayerBeginsTheNextOneOnHisFeet) {
    bool takesKit = GetParam();
    BackpackData::Instance().Add(ItemRepertory::GetBackpackItemInfoById(5012), 1);
    BattleManager::battleType = BattleType::BossRush;
    BattleManager::nextChallengeIDList = {1, 2};
    BattleManager::nextBossLevelList = {1, 2};
    battle->gameWinWaitDuration = 5;
    battle->StartBattle();
    player->SetDead();
    Run(0.5f);
    Ref<ConfirmPanel> offer = UIManager::Instance()->GetUIForm<ConfirmPanel>();
    ASSERT_TRUE(offer && offer->IsShow());
    if (takesKit) offer->confirmButton->Click();
    Run(0.5f);
    boss->SetDead();
    ASSERT_TRUE(RunUntil(SceneSwitchManager::IsLoadingScene, 10));
    EXPECT_EQ(Gains().tempFinalPlayerHpPercent, 1);
}
INSTANTIATE_TEST_SUITE_P(UnderTheOfferAndRising, DownAtTheEndOfAStage, testing::Bool());

TEST_F(BattleTest, AnOpeningShowCanBeSkippedOnceItWasSeen) {
    int starts = 0;
    int counter = BattleManager::OnBattleStarted.Add([&] { ++starts; });
    for (bool isKnown : {false, true}) {
        Ref<SceneObject> object = Instantiate("OpeningShow");
        Ref<StartMovieControl> show = object->Get<StartMovieControl>();
        show->PlayMovie();
        Frames(2);
        EXPECT_FALSE(PlayerInputManager::PlayerActionEnabled());
        show->Skip();
        Frames(2);
        EXPECT_EQ(object->IsActive(), !isKnown);
        Run(object->Get<Timeline>()->Duration());
        EXPECT_FALSE(object->IsActive());
        EXPECT_TRUE(PlayerInputManager::PlayerActionEnabled());
        EXPECT_EQ(starts, isKnown ? 2 : 1);
        EXPECT_EQ(Plot().openingAnimeWatchedBossIDList, std::vector{-1});
    }
    BattleManager::OnBattleStarted.Remove(counter);
}
