#include "social/blog/FollowingListPanel.h"

#include "core/save/CurrentPlot.h"
#include "core/save/Lists.h"
#include "engine/Templates.h"
#include "engine/ui/controls/ScrollView.h"
#include "player/input/PlayerInputManager.h"
#include "social/AppPage.h"
#include "social/KorvaleSystem.h"
#include "social/blog/MicroblogItems.h"
#include "social/blog/MicroblogListPanel.h"
#include "social/blog/MicroblogSystem.h"

REGISTER_COMPONENT(FollowingListPanel) {
    Field("itemPrefab", &FollowingListPanel::itemPrefab);
    Field("content", &FollowingListPanel::contentTrans);
    Operation("FollowingNewUser", &FollowingListPanel::FollowingNewUser);
}

void FollowingListPanel::GenerateFollowingUserItems() {
    contentTrans->DestroyChildren();
    if (!HasCurrentPlot()) return;
    for (int id : CurrentPlot().followingUserIDList) GenerateFollowingUserItem(id);
}

void FollowingListPanel::GenerateFollowingUserItem(int userId) {
    Instantiate<FollowingUserItem>(itemPrefab, contentTrans)
        ->SetUserConfig(MicroblogSystem::GetFollowingUserConfigByUserId(userId));
}

void FollowingListPanel::FollowingNewUser(int userId) {
    if (AddOnce(CurrentPlot().followingUserIDList, userId)) GenerateFollowingUserItem(userId);
}

// With the other stick than the feed beside it.
void FollowingListPanel::OnUpdate() {
    if (!KorvaleSystem::HasInput()) return;
    float speed = -PlayerInputManager::GetAxis(InputConsts::Rotate_Vertical);
    AppPage::Scroll(*contentTrans->GetAbove<ScrollView>(), speed * MicroblogListPanel::VER_SCROLL_SPEED);
}
