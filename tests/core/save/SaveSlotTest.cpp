#include "tests/core/save/SaveTest.h"

#include "battle/BattleManager.h"
#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/Files.h"
#include "engine/ui/controls/Button.h"
#include "frontend/ConfirmPanel.h"
#include "ui/framework/UIManager.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>

namespace {

class SaveSlotsTest : public SaveTest {
public:
    static std::string SlotFile(int slot, const std::string& name = GameSaveDataManager::SAVE_FILE_NAME) {
        return GameSaveDataManager::GetSaveRootPathWithIndex(slot) + name;
    }
};

}   // namespace

TEST_F(SaveSlotsTest, WhatIsSavedIsThereAfterARestart) {
    EXPECT_EQ(Saves().CurrentSaveIndex(), -1);
    EXPECT_FALSE(Saves().HasSaveFile());
    EXPECT_EQ(Saves().GetExtraVariable<int>("Doors"), 0) << "before any slot is chosen";
    Saves().CreateNewSaveData(2);
    EXPECT_EQ(Plot().commentatorId, 6) << "the language is English";
    EXPECT_EQ(Plot().unlockedCommentatorIDList, (std::vector<int>{0, 6}));
    Plot().SetStoryPlotIndex(35);
    Saves().SetExtraVariable("Doors", 7);
    Saves().SetExtraVariable("IsOpen", true);
    GameSaveDataManager::SetVariable("Speed", 1.5);
    BackpackData::Instance().SetGold(1234);
    BackpackData::Instance().SetVoucher(3);
    PlayTimeRecorder::playTime = 3725;
    Saves().SaveData();

    RestartGame();
    EXPECT_TRUE(Saves().HasSaveFile());
    int loaded = 0;
    GameSaveDataManager::OnSaveDataLoaded.Add(
        [&](GameSaveData& save) { loaded = save.GamePlotData.StoryPlotIndex(); });
    ASSERT_TRUE(Saves().LoadData(2));
    EXPECT_EQ(loaded, 35);
    EXPECT_EQ(GameSaveDataManager::GetInt("Doors"), 7);
    EXPECT_TRUE(GameSaveDataManager::GetBool("IsOpen"));
    EXPECT_EQ(GameSaveDataManager::GetFloat("Speed"), 1.5f);
    EXPECT_EQ(GameSaveDataManager::GetString("Nobody"), "");
    EXPECT_THROW(GameSaveDataManager::GetInt("IsOpen"), std::invalid_argument);
    EXPECT_EQ(GameSaveDataManager::GetGold(), 1234);
    EXPECT_EQ(BackpackData::Instance().Voucher(), 3);
    EXPECT_TRUE(GameSaveDataManager::HasItem(1001));
    EXPECT_EQ(PlayTimeRecorder::playTime, 3725);
    EXPECT_EQ(Statistics().lastSaveDateTime.Format("yyyy.MM.dd HH:mm:ss"), "2024.05.01 20:00:00");
}

TEST_F(SaveSlotsTest, ANewGameKnowsNothingOfTheOneBefore) {
    auto& battles = GameConfig::BattleInfoDataDic();
    auto rush = std::find_if(battles.begin(), battles.end(), [](auto& entry) {
        return dynamic_cast<BossRushChallengeData*>(entry.second.get()) != nullptr;
    });
    ASSERT_NE(rush, battles.end());
    Saves().CreateNewSaveData(0);
    PlayTimeRecorder::playTime = 5000;
    rush->second->CompleteScore = 7;
    static_cast<BossRushChallengeData&>(*rush->second).bossKilledCount = 5;
    GameSaveData* before = Saves().currentGameSaveData.Get();
    Saves().CreateNewSaveData(0);
    EXPECT_EQ(Saves().currentGameSaveData.Get(), before) << "the slot is being played";

    Saves().ResetCurrentSaveIndex();
    Saves().CreateNewSaveData(0);
    BossCompleteSaveData* best = Plot().FindBossCompleteData(rush->first);
    ASSERT_TRUE(best);
    EXPECT_EQ(best->CompleteScore, -3);
    EXPECT_EQ(best->bossKilledCount, 0);
    EXPECT_EQ(PlayTimeRecorder::playTime, 0);
    EXPECT_EQ(Plot().FindBossCompleteData(-7), nullptr);

    // Nor does a save that is loaded after the way home.
    auto& kills = static_cast<BossRushChallengeData&>(*rush->second).bossKilledCount;
    kills = 5;
    BattleManager::ClearData();
    EXPECT_EQ(kills, 0);
}

TEST_F(SaveSlotsTest, AFileThatCannotBeReadStaysAndChangesNothing) {
    Saves().CreateNewSaveData(0);
    GameSaveData* played = Saves().currentGameSaveData.Get();
    int loads = 0;
    GameSaveDataManager::OnSaveDataLoaded.Add([&](GameSaveData&) { ++loads; });
    std::string half(1000, 'x');
    for (const char* name : {GameSaveDataManager::SAVE_FILE_NAME, BackpackData::FILE_NAME}) {
        ExpectError(std::string(name) + " can't be read");
        Files::Delete(GameSaveDataManager::GetSaveRootPathWithIndex(1));
        Files::Write(SlotFile(1, name), half);
        EXPECT_FALSE(Saves().LoadData(1)) << name;
        std::string content;
        EXPECT_TRUE(Files::Read(SlotFile(1, name), content) && content == half);
    }
    EXPECT_EQ(Saves().CurrentSaveIndex(), 0);
    EXPECT_EQ(Saves().currentGameSaveData.Get(), played);
    EXPECT_EQ(loads, 0);
}

TEST_F(SaveSlotsTest, ASaveThatCanBeReadOnlyInPartIsKeptAside) {
    const std::string flawed = R"({"GamePlotData":5})";
    Files::Write(SlotFile(1), flawed);
    ExpectError("GamePlotData");
    ASSERT_TRUE(Saves().LoadData(1));
    Saves().SaveData();
    SaveFile::Finish();
    std::string kept;
    EXPECT_TRUE(Files::Read(SlotFile(1) + ".damaged", kept));
    EXPECT_EQ(kept, flawed);
}

TEST_F(SaveSlotsTest, WhoeverSavesAndLeavesIsAskedWhenTheSaveFails) {
    ExpectError("files can't be written in");
    Instantiate("Services");
    Files::Write(Files::UserFolder() + "/Data", "a file where the folder should be");
    Saves().CreateNewSaveData(0);
    Saves().SaveAndLeave(SceneType::HomeScene);
    Run(0.6f);
    EXPECT_FALSE(SceneSwitchManager::IsLoadingScene());
    ASSERT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
    UIManager::Instance()->GetUIForm<ConfirmPanel>()->confirmButton->Click();
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene());
}

TEST_F(SaveSlotsTest, WhereNothingIsLeftToDoSavingCanBeTriedAgain) {
    ExpectError("files can't be written in");
    Instantiate("Services");
    Files::Write(Files::UserFolder() + "/Data", "a file where the folder should be");
    Saves().CreateNewSaveData(0);
    Saves().SaveAndLeave(SceneType::HomeScene, false);
    for (bool hasRoom : {false, true}) {
        Run(0.6f);
        ASSERT_TRUE(UIManager::Instance()->IsPanelShow<ConfirmPanel>());
        if (hasRoom) Files::Delete(Files::UserFolder() + "/Data");
        UIManager::Instance()->GetUIForm<ConfirmPanel>()->cancelButton->Click();
    }
    Run(0.5f);
    EXPECT_TRUE(SceneSwitchManager::IsLoadingScene());
}

TEST_F(SaveSlotsTest, ASaveThatFailsIsNotCalledASuccess) {
    ExpectError("files can't be written in");
    std::string log;
    int subscription = Log::Subscribe([&](const Log::Line& line) { log += line.message + "\n"; });
    Files::Write(Files::UserFolder() + "/Data", "a file where the folder should be");
    Saves().CreateNewSaveData(0);
    Saves().SaveData();
    Frames(3);
    EXPECT_EQ(log.find("Saving...Ok"), std::string::npos) << log;
    Files::Delete(Files::UserFolder() + "/Data");
    Saves().SaveData();
    Frames(3);
    EXPECT_NE(log.find("Saving...Ok"), std::string::npos);
    Log::Unsubscribe(subscription);
}

TEST_F(SaveSlotsTest, EachDayBringsItsShare) {
    Saves().LoadData(0);   // an empty slot begins a new game
    EXPECT_TRUE(Saves().HasSaveFile());
    for (int i = 0; i < 6; ++i) Saves().UpdateGetDailyVoucher();
    EXPECT_EQ(Plot().todayGetVoucherCount, 5);
    EXPECT_FALSE(Saves().CheckGetDailyVoucherAvailable());
    for (int i = 0; i < 4; ++i) Saves().UpdateTodayRemainDailyChallengeCount();
    EXPECT_EQ(Saves().GetTodayRemainDailyChallengeCount(), std::pair(0, 3));
    for (int i = 0; i < 4; ++i) Saves().UpdateTodayRemainDailyChallengeWatchAdCount();
    EXPECT_EQ(Saves().GetTodayRemainDailyChallengeCount(), std::pair(3, 0));
    EXPECT_TRUE(Saves().IsDailyChallengeTicketGetByWatchingAd());
    EXPECT_TRUE(Saves().TodayCheckInAvailable());
    Saves().UpdateCheckInDay();
    Saves().UseDailyDollMachineChance();
    Plot().dailyChallengeJ3ModelDropGoldCount = 3;
    Saves().SaveData();

    Service<Dates>().Set(DateTime(2024, 5, 1, 23, 59, 59));
    Saves().LoadData(0);
    EXPECT_EQ(Saves().GetDailyDollMachineCount(), 2) << "the same day";
    EXPECT_FALSE(Saves().TodayCheckInAvailable());

    Service<Dates>().Set(DateTime(2024, 5, 2, 0, 0, 1));
    Saves().LoadData(0);
    EXPECT_EQ(Saves().GetDailyDollMachineCount(), 3);
    EXPECT_EQ(Saves().GetTodayRemainDailyChallengeCount(), std::pair(3, 3));
    EXPECT_EQ(Plot().dailyChallengeJ3ModelDropGoldCount, 0) << "the statue has gold again";
    EXPECT_TRUE(Saves().TodayCheckInAvailable());
    EXPECT_TRUE(Saves().CheckGetDailyVoucherAvailable());
    Saves().UpdateGetDailyVoucher();
    EXPECT_EQ(Plot().todayGetVoucherCount, 1);

    Plot().dollMachineDailyCount = 0;
    Service<Dates>().Set(DateTime(2024, 4, 2));
    Saves().CheckAndUpdateDailyInfo();
    EXPECT_EQ(Saves().GetDailyDollMachineCount(), 0) << "a clock that was set back";
    NextDay();
    Saves().CheckAndUpdateDailyInfo();
    EXPECT_EQ(Saves().GetDailyDollMachineCount(), 3) << "no need to wait until May";

    Plot().dollMachineDailyCount = 0;
    for (int i = 0; i < 5; ++i) Saves().UpdateGetDailyVoucher();
    for (int day : {2, 3, 2, 3}) {
        Service<Dates>().Set(DateTime(2024, 4, day, 12));
        Saves().CheckAndUpdateDailyInfo();
    }
    EXPECT_EQ(Saves().GetDailyDollMachineCount(), 0) << "a day brings its gifts once";
    EXPECT_FALSE(Saves().CheckGetDailyVoucherAvailable());
}

TEST_F(SaveSlotsTest, WhatArrivesLateReachesTheSaveThatAskedForIt) {
    Saves().LoadData(1);
    Saves().LoadData(0);
    auto giveTries = [](GamePlotData& plot) { plot.timedActivity01ChallengeTimes += 3; };
    for (int slot : {0, 1, 2}) Saves().ChangeSlot(slot, giveTries);
    EXPECT_EQ(Plot().timedActivity01ChallengeTimes, 3);
    Saves().LoadData(1);
    EXPECT_EQ(Plot().timedActivity01ChallengeTimes, 3);
    std::unique_ptr<GameSaveData> deleted;
    EXPECT_EQ(Saves().ReadSlot(2, deleted), SaveFile::State::Missing);
}

// Saves again and again, each time with one number in the document's first and last part and in the backpack, and
// tells through a pipe when a save is on the disk.
[[noreturn]] static void SaveForever(int pipe) {
    dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
    for (int count = SaveTest::Plot().GameStoryRound + 1;; ++count) {
        SaveTest::Plot().GameStoryRound = count;
        SaveTest::Statistics().SetPerformanceMatchCount(count);
        BackpackData::Instance().SetGold(count);
        SaveTest::Saves().SaveData();
        SaveFile::Finish();
        if (write(pipe, "s", 1) != 1) _exit(1);
    }
}

// GAME_SAVE_KILLS asks for more than the usual few.
TEST_F(SaveSlotsTest, AGameThatIsKilledWhileItSavesLeavesAWholeSave) {
    const char* wanted = std::getenv("GAME_SAVE_KILLS");
    int kills = wanted ? std::atoi(wanted) : 10, inTheMiddle = 0;
    Saves().CreateNewSaveData(0);
    Statistics().SetPerformanceMatchCount(Plot().GameStoryRound);
    Saves().SaveData();
    SaveFile::Finish();
    for (int kill = 0; kill < kills; ++kill) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        pid_t game = fork();
        ASSERT_GE(game, 0);
        if (game == 0) SaveForever(ends[1]);
        char saved = 0;
        ASSERT_EQ(read(ends[0], &saved, 1), 1);
        usleep(static_cast<useconds_t>(kill * 7919 % 30000));
        ::kill(game, SIGKILL);
        ASSERT_EQ(waitpid(game, nullptr, 0), game);
        close(ends[0]);
        close(ends[1]);
        inTheMiddle +=
            Files::Exists(SlotFile(0, "." + std::string(GameSaveDataManager::SAVE_FILE_NAME) + ".new"));
        int before = Plot().GameStoryRound;
        ASSERT_TRUE(Saves().LoadData(0)) << "after " << kill << " kills";
        ASSERT_EQ(Plot().GameStoryRound, Statistics().PerformanceMatchCount());
        ASSERT_EQ(Plot().GameStoryRound, BackpackData::Instance().Gold());
        ASSERT_GT(Plot().GameStoryRound, before) << "what was on the disk is lost";
    }
    if (!wanted) return;
    std::printf("%d kills after %d saves, %d of them while a file was half written: all files whole\n", kills,
                Plot().GameStoryRound - 1, inTheMiddle);
}
