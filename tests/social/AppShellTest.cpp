#include "core/save/BattleTempResourceManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmPanel.h"
#include "player/input/TouchControllerManager.h"
#include "social/FansUnlockManager.h"
#include "social/blog/MicroblogConfig.h"
#include "social/blog/MicroblogItems.h"
#include "social/blog/MicroblogListPanel.h"
#include "social/blog/MicroblogPostPanel.h"
#include "tests/social/AppTest.h"
#include "ui/framework/UIManager.h"
#include "ui/newable/NewableItem.h"
#include "ui/widgets/TabSwitcher.h"

namespace {
class AppShellTest : public AppTest {};
class FeedTest : public AppTest {
public:
    std::vector<int> ShownPosts() const {
        std::vector<int> ids;
        for (const Ref<MicroblogItem>& post : Shown<MicroblogItem>()) ids.push_back(post->MicroblogId());
        return ids;
    }
};
}   // namespace

TEST_F(AppShellTest, TheStoryUnlocksTheTabs) {
    for (auto [plotIndex, unlocked] : {std::pair{12, 0}, {13, 1}, {22, 1}, {23, 2}, {30, 2}, {31, 3}}) {
        Plot().SetStoryPlotIndex(plotIndex);
        KorvaleSystem::Open();
        Run(0.3f);
        for (int tab = 0; tab < 3; ++tab) {
            EXPECT_EQ(app->tabSwitcher->Toggles()[tab]->IsInteractable(), tab < unlocked) << plotIndex;
        }
        EXPECT_EQ(app->tabSwitcher->CurrentTabIndex(), static_cast<int>(KorvaleSystemTab::Blog));
        KorvaleSystem::Close();
    }
}

TEST_F(AppShellTest, ItStaysOpenWhileChargingAndUnderADialog) {
    KorvaleSystem::Open(KorvaleSystemTab::Blog, true);
    Run(20);
    Act(InputConsts::UICancel);
    EXPECT_TRUE(KorvaleSystem::IsShow());
    Run(1);
    ConfirmPanel::Ask({});
    Run(0.5f);
    Press(Input::Key::Escape);
    Run(0.5f);
    EXPECT_TRUE(KorvaleSystem::HasInput());
    Press(Input::Key::Escape);
    EXPECT_FALSE(KorvaleSystem::IsShow());
}

// On a phone the menu button lies below the one that closes the app; on a keyboard both are one key, also in forms.
TEST_F(AppShellTest, ADoublePressThatClosesItOrAFormDoesNotOpenItAgain) {
    Open(KorvaleSystemTab::System);
    app->Hide();
    Run(0.15f);
    Tap(InputConsts::Menu);
    EXPECT_FALSE(KorvaleSystem::IsShow());
    ConfirmPanel::Ask({.title = "?", .content = "?"});
    Run(1);
    UIManager::CurrentFocusPanel()->Close();
    Run(0.15f);
    Tap(InputConsts::Menu);
    EXPECT_FALSE(KorvaleSystem::IsShow());
    Run(0.5f);
    Tap(InputConsts::Menu);
    EXPECT_TRUE(KorvaleSystem::IsShow());
}

TEST_F(AppShellTest, BadgesShowWhatIsNewUntilItIsLookedAt) {
    Open(KorvaleSystemTab::System);
    ConfirmPanel::Ask({.title = "?"});
    Run(1);
    Backpack().Add(40241, 1);   // behind a dialog, as rewards come
    UIManager::CurrentFocusPanel()->Close();
    Run(0.3f);
    EXPECT_TRUE(app->skinNewableGroup->newObject->IsActive());
    EXPECT_FALSE(app->fansNewable->IsNew());
    ASSERT_TRUE(app->blogNewable->IsNew());
    ClickOn(app->blogNewable);
    EXPECT_FALSE(Plot().hasNewBlog);
    Backpack().SetNewItemDicValue(40241, false);
    EXPECT_FALSE(app->skinNewableGroup->IsNew());
    FansUnlockManager::UnlockFans(FansUnlockManager::DOUWA_FANS_ID);
    EXPECT_TRUE(app->fansNewable->newObject->IsActive());
}

TEST_F(FeedTest, OlderPostsComeInThreesAtTheBottom) {
    Plot().microblogIDList = {1, 2, 3, 4, 5, 6, 7};
    Open(KorvaleSystemTab::Blog);
    EXPECT_EQ(ShownPosts(), (std::vector{7, 6, 5}));
    Input::Feed::Press(Input::Key::Down);
    EXPECT_TRUE(RunUntil([&] { return ShownPosts().size() > 3; }));
    EXPECT_EQ(ShownPosts(), (std::vector{7, 6, 5, 4, 3, 2}));
    EXPECT_TRUE(RunUntil([&] { return ShownPosts().size() == 7; }));
}

TEST_F(FeedTest, EveryChapterHasPostsWithTextsAuthorsAndComments) {
    std::set<int> chapters;
    for (const auto& [id, post] : MicroblogConfig::microblogConfigDict()) {
        chapters.insert(post.postPlotId / 10);
        EXPECT_NE(post.Content(), post.contentKey);
        EXPECT_TRUE(FollowingUserConfig::followingUserConfigDict().Has(post.userId)) << id;
        EXPECT_FALSE(post.Comments().empty()) << id;
        for (const MicroblogCommentConfig& comment : post.Comments()) {
            EXPECT_NE(comment.GetUserName(), comment.userNameKey);
            EXPECT_NE(comment.GetComment(), comment.commentKey);
        }
        post.Picture();   // a missing one is logged
        bool hidesPhoto = post.postPlotId == MicroblogConfig::PostedByPlayer && !post.attachedPicPath.empty();
        EXPECT_FALSE(hidesPhoto) << id << " has a picture in place of what was taken for it";
    }
    for (int chapter = 1; chapter <= 14; ++chapter) EXPECT_TRUE(chapters.contains(chapter)) << chapter;
}

TEST_F(FeedTest, AFamousWinOffersTwoPostsOnce) {
    BattleTempResourceManager gains;
    gains.shouldPostBeatBoss10Microblog = gains.shouldPostBeatBoss12Microblog = true;
    gains.ApplyTempResourceToSaveData();
    Ref<MicroblogPrepostButton> button = TouchControllerManager::instance->ShowMicroblogPrepostButton(true);
    std::set<int> offered;
    for (const auto& post : std::exchange(button->waiting, {}))
        offered.insert({post.microblogId1, post.microblogId2});
    EXPECT_EQ(offered, (std::set{22, 23, 24, 25}));
    gains.ApplyTempResourceToSaveData();
    EXPECT_TRUE(button->waiting.empty());
}

TEST_F(FeedTest, APostWinsFansAndItsCommentsComeOneByOne) {
    Plot().microblogIDList = {1};
    GameSaveDataManager::Instance().UnlockAllFans();   // no card for a new one gets in the way
    TouchControllerManager::instance->ShowTouchController(true, true);
    Ref<MicroblogPrepostButton> button = TouchControllerManager::instance->ShowMicroblogPrepostButton(true);
    button->AddPrepostMicroblog({26, "", 10, 27, "", 10'000});
    button->AddPrepostMicroblog({26, "", 10, 0, "", 0});
    button->AddPrepostMicroblog({30, "", 10, 0, "", 0});
    Run(0.6f);
    ClickOn(button);
    Run(1.2f);
    Ref<MicroblogPostPanel> form = UIManager::Instance()->GetUIForm<MicroblogPostPanel>();
    ClickOn(form->object->GetAllBelow<MicroblogPostingItem>().at(1));
    ClickOn(form->setButton);
    EXPECT_NEAR(Plot().fansData.totalCount, 10'000, 500);
    ASSERT_EQ(ShownPosts(), (std::vector{27, 1}));
    EXPECT_EQ(Shown<MicroblogItem>()[0]->postTimeLabel->Text(),
              MicroblogConfig::microblogConfigDict().Find(1)->postTime);
    size_t atFirst = Shown<CommentItem>().size();
    Run(4);
    EXPECT_GT(Shown<CommentItem>().size(), atFirst);

    KorvaleSystem::Close();
    Run(12);
    EXPECT_EQ(Plot().commentShouldDisplayedList.size(),
              MicroblogConfig::microblogConfigDict().Find(27)->Comments().size());
    // The next one waits, and is lost by cancelling.
    ClickOn(button);
    Act(InputConsts::UICancel);
    EXPECT_FALSE(button->object->IsActive());
    EXPECT_EQ(Plot().microblogIDList, (std::vector{1, 27}));
}

TEST_F(FeedTest, WhoHurriesToTheNextPostKeepsTheFansOfTheLast) {
    TouchControllerManager::instance->ShowTouchController(true, true);
    Ref<MicroblogPrepostButton> button = TouchControllerManager::instance->ShowMicroblogPrepostButton(true);
    for (int id : {26, 30}) button->AddPrepostMicroblog({id, "", 10'000});
    button->OnPostButtonClick();
    Run(1.5f);
    UIManager::Instance()->GetUIForm<MicroblogPostPanel>()->OnSetButtonClick();
    Frames(1);
    button->OnPostButtonClick();
    Run(1);
    EXPECT_GT(Plot().fansData.totalCount, 0);
    EXPECT_EQ(button->waiting.size(), 1u);
}
