#include "social/blog/MicroblogConfig.h"
#include "tests/core/save/SaveTest.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace {

std::string Content(const std::string& path) {
    std::string content;
    EXPECT_TRUE(Files::Read(path, content)) << path;
    return content;
}

class SaveFormatTest : public SaveTest {};

// With tables of posts made for it.
class SaveDocumentTest : public SaveTest {
public:
    SaveDocumentTest() : SaveTest(TestSettings()) {}
};

}   // namespace

TEST_F(SaveFormatTest, OtherBuildsReadWhatIsWrittenAndTheOtherWayRound) {
    // Both were made by another program, whose story posts nothing.
    const_cast<OrderedMap<int, MicroblogConfig>&>(MicroblogConfig::microblogConfigDict()).Clear();
    const_cast<OrderedMap<int, FollowingUserConfig>&>(FollowingUserConfig::followingUserConfigDict()).Clear();
    std::string plain = Content("tests/assets/save/GameSaveData.json");
    std::string enciphered = Content("tests/assets/save/GameSaveData.sav");
    std::string path = GameSaveDataManager::GetSaveRootPathWithIndex(1) + "GameSaveData.sav";
    EXPECT_EQ(path, Files::UserFolder() + "/Data/Save1/GameSaveData.sav");
    for (const std::string& content : {plain, enciphered}) {
        Files::Write(path, content);
        std::unique_ptr<GameSaveData> document;
        ASSERT_EQ(GameSaveDataManager::ReadSlot(1, document), SaveFile::State::Whole);
        EXPECT_EQ(Json::Write(*document), plain);
        SaveFile::Add(path, Json::Write(*document));
        SaveFile::Commit();
        SaveFile::Finish();
        EXPECT_TRUE(Content(path) == enciphered);
    }
}

TEST_F(SaveDocumentTest, ABadMemberCostsNothingButItself) {
    ExpectError("GamePlotData.GameDifficulty: expected a number");
    GameSaveData save;
    ASSERT_TRUE(Json::Read(R"({"GamePlotData": {"GameDifficulty": "hard", "unknown": 1,
                              "skillChipDic": {"1": 3}, "microblogIDList": [1, 2],
                              "followingUserIDList": [1], "StoryPlotIndex": 20}})",
                           save, "slot 1"));
    EXPECT_EQ(save.GamePlotData.GameDifficulty, 0);
    EXPECT_EQ(save.GamePlotData.skillChipDic.Count(), 3);
    std::vector<int> posts{1, 2, 4};
    EXPECT_EQ(save.GamePlotData.microblogIDList, posts) << "what was posted is not posted again";
    EXPECT_EQ(save.GamePlotData.followingUserIDList, std::vector<int>{1});
}

TEST_F(SaveDocumentTest, TheStoryPostsAndPostsStandInTheOrderOfTheirTime) {
    GamePlotData plot;
    int changes = 0;
    plot.OnStoryPlotChanged.Add([&] { ++changes; });
    plot.SetStoryPlotIndex(10);
    EXPECT_EQ(plot.microblogIDList, std::vector<int>{1});
    EXPECT_EQ(plot.followingUserIDList, std::vector<int>{1});
    plot.SetStoryPlotIndex(20);
    plot.SetStoryPlotIndex(20);
    EXPECT_EQ(changes, 3);
    struct Case {
        int post;
        std::vector<int> expected;
        const char* why;
    };
    for (const Case& c : {Case{3, {1, 3, 2, 4}, "between"}, Case{5, {5, 1, 3, 2, 4}, "before all"},
                          Case{6, {5, 1, 6, 3, 2, 4}, "after its equal"}}) {
        plot.hasNewBlog = false;
        plot.AddMicroblogIDToList(c.post);
        EXPECT_EQ(plot.microblogIDList, c.expected) << c.why;
        EXPECT_TRUE(plot.hasNewBlog);
    }
}
