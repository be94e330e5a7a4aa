#include "social/blog/MicroblogListPanel.h"

#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/ui/Rect.h"
#include "engine/ui/controls/ScrollView.h"
#include "player/input/PlayerInputManager.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/blog/MicroblogConfig.h"
#include "social/blog/MicroblogItems.h"
#include "social/blog/MicroblogSystem.h"

#include <algorithm>

REGISTER_COMPONENT(MicroblogListPanel) {
    Field("scrollRect", &MicroblogListPanel::scrollRect);
    Field("postPrefab", &MicroblogListPanel::postPrefab);
    Field("commentPrefab", &MicroblogListPanel::commentPrefab);
    Operation("PostingNewMicroblog", &MicroblogListPanel::PostingNewMicroblog);
    Operation("ScrollToTop", &MicroblogListPanel::ScrollToTop);
    Operation("ScrollToEnd", &MicroblogListPanel::ScrollToEnd);
}

void MicroblogListPanel::OnEnable() {
    scrollRect->Content().object->DestroyChildren();
    nextStartIndex = HasCurrentPlot() ? static_cast<int>(CurrentPlot().microblogIDList.size()) - 1 : -1;
    ScrollToTop();
    GenerateMicroblogItems();
}

void MicroblogListPanel::ScrollToTop() { scrollRect->SetContentPosition({0, 0}); }
void MicroblogListPanel::ScrollToEnd() { scrollRect->SetNormalizedPosition({0, 0}); }

void MicroblogListPanel::GenerateMicroblogItems() {
    generatedAt = Time::Real();
    for (int made = 0; made < MAX_GENERATE_COUNT && nextStartIndex >= 0; ++made) {
        GenerateMicroblogItem(CurrentPlot().microblogIDList[static_cast<size_t>(nextStartIndex--)]);
    }
}

void MicroblogListPanel::PostingNewMicroblog(int id) {
    CurrentPlot().AddMicroblogIDToList(id);
    GenerateMicroblogItem(id);
}

void MicroblogListPanel::GenerateMicroblogItem(int id) {
    const MicroblogConfig* post = MicroblogSystem::GetMicroblogConfigByMicroblogId(id);
    if (!post) return;
    Ref<SceneObject> list = scrollRect->Content().object;
    Instantiate<MicroblogItem>(postPrefab, list)->Show(*post);
    std::vector<MicroblogCommentConfig> comments = post->Comments();
    std::ranges::reverse(comments);
    std::vector<int> toCome;
    for (const MicroblogCommentConfig& comment : comments) {
        Ref<CommentItem> item = Instantiate<CommentItem>(commentPrefab, list);
        item->Show(comment);
        if (post->postPlotId != MicroblogConfig::PostedByPlayer) continue;
        if (Contains(CurrentPlot().commentShouldDisplayedList, comment.commentId)) continue;
        item->object->SetActive(false);
        toCome.push_back(comment.commentId);
    }
    if (toCome.empty() || !postsBeingCommented.insert(id).second) return;
    Routines::Start(DisplayComment(this, id, std::move(toCome)));
}

// People go on commenting while the player looks elsewhere, though not into the save of another slot.
Routine MicroblogListPanel::DisplayComment(Ref<MicroblogListPanel> feed, int postId,
                                           std::vector<int> commentIds) {
    Ref<GameSaveData> save = GameSaveDataManager::Instance().currentGameSaveData;
    for (int id : commentIds) {
        co_await RealSeconds(Random::RangeTo(2, 4));
        if (!save) co_return;
        AddOnce(save->GamePlotData.commentShouldDisplayedList, id);
        if (!feed) continue;
        for (const Ref<CommentItem>& item : feed->object->GetAllBelow<CommentItem>(Which::All)) {
            if (item->CommentId() == id) item->object->SetActive(true);
        }
    }
    if (feed) feed->postsBeingCommented.erase(postId);
}

void MicroblogListPanel::ScrollByAxes() {
    Vec2 axes = PlayerInputManager::GetAxis2D(InputConsts::UIHorizontal, InputConsts::UIVertical);
    float speed = std::abs(axes.x) >= std::abs(axes.y) ? 5 * axes.x : -axes.y;
    AppPage::Scroll(*scrollRect, speed * VER_SCROLL_SPEED);
}

void MicroblogListPanel::OnUpdate() {
    constexpr double Pause = 0.5;
    if (KorvaleSystem::HasInput()) ScrollByAxes();
    float below =
        scrollRect->Content().Size().y - scrollRect->Viewport().Size().y - scrollRect->ContentPosition().y;
    if (nextStartIndex >= 0 && below < 1 && Time::HasCome(Time::Real(), generatedAt + Pause))
        GenerateMicroblogItems();
}
