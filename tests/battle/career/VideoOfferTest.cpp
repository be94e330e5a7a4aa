#include "battle/BattleManager.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/shops/NewShopPanel.h"
#include "tests/battle/career/CareerTest.h"

namespace {

// The people of the rest room who offer something for a video.
class VideoOfferTest : public CareerTest {
public:
    VideoOfferTest() {
        EnterRoom(35);
        EXPECT_TRUE(SitThrough());
    }

    // Reads on, and takes the second of any choices.
    [[nodiscard]] static bool TalkUntilOffered(const char* who) {
        Use(Thing(who));
        bool isOffered = RunUntil([] {
            if (Service<Dialogs>().Choice().IsShown()) {
                Run(0.5f);
                PressKey("Down");
                PressKey("Return");
            }
            if (UIManager::Instance()->IsPanelShow<ConfirmWatchAdPanel>()) return true;
            PressKey("Return");
            Frames(3);
            return false;
        });
        Run(0.5f);
        return isOffered;
    }
    static void Answer(bool watches) {
        PressKey(watches ? "Return" : "Escape");
        EXPECT_TRUE(RunUntil([] { return !UIManager::Instance()->IsPanelShow<ConfirmWatchAdPanel>(); }, 20));
        Run(1);
    }
};

}   // namespace

TEST_F(VideoOfferTest, TheFishMakeTheNextBattleEasy) {
    Thing("Diriva")->SetActive(true);
    for (bool watches : {false, true}) {
        ASSERT_TRUE(TalkUntilOffered("Diriva"));
        Answer(watches);
        EXPECT_EQ(Service<Dialogs>().Say().IsShown(), watches) << "their last word";
        EXPECT_TRUE(SitThrough());
        EXPECT_EQ(BattleManager::IsCheatMode(), watches);
    }
}

TEST_F(VideoOfferTest, TheShopkeeperGivesTheCardAndOpensTheShop) {
    Use(Thing("Till"));   // she may have a story to tell first
    ASSERT_TRUE(SitThrough());
    for (bool watches : {false, true}) {
        ASSERT_TRUE(TalkUntilOffered("Till"));
        Answer(watches);
        EXPECT_EQ(BackpackData::Instance().HasItem(BackpackData::SHOP_MEMBERSHIP_CARD_ID), watches);
        EXPECT_EQ(UIManager::Instance()->IsPanelShow<NewShopPanel>(), watches);
        EXPECT_TRUE(SitThrough());
    }
}
