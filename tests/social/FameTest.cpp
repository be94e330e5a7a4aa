#include "engine/ui/text/Label.h"
#include "social/BottomBar.h"
#include "social/KorvaleSystem.h"
#include "tests/core/save/SaveTest.h"

namespace {
class FameTest : public SaveTest {};
}   // namespace

TEST_F(FameTest, FansRaiseThePlaceAmongTheFamous) {
    for (auto [fans, rank] : {std::pair{49'999, 9999},
                              {50'000, 999},
                              {1'000'000, 437},
                              {9'999'999, 5},
                              {10'000'000, 4},
                              {11'000'000, 3},
                              {15'999'999, 2},
                              {16'000'000, 1}}) {
        EXPECT_EQ(KorvaleSystem::GetRankByFansCount(fans), rank) << fans;
    }
}

TEST_F(FameTest, TheBarFollowsGoldAndFans) {
    Saves().CreateNewSaveData(0);
    Ref<BottomBar> bar = Instantiate<BottomBar>("BottomBar");
    EXPECT_EQ(bar->goldLabel->Text(), "2,000");
    EXPECT_EQ(bar->fameRankLabel->Text(), "999+");
    BackpackData::Instance().SetGold(1'234'567);
    KorvaleSystem::AddFans(1'000'000, false);
    EXPECT_EQ(bar->goldLabel->Text(), "1,234,567");
    EXPECT_EQ(bar->fansCountLabel->Text(), "1,000,000");
    EXPECT_EQ(bar->fameRankLabel->Text(), "437");
}

TEST_F(FameTest, LevelsBeginAtTheirThresholds) {
    for (auto [fans, level] :
         {std::pair{-1, -1}, {99'999, 0}, {100'000, 1}, {19'999'999, 5}, {20'000'000, 6}}) {
        EXPECT_EQ(FansData::GetFameLevelByFansCount(fans), level) << fans;
    }
    EXPECT_EQ(FansData::GetCountDisplayString(123'456), "12.3万");
}
