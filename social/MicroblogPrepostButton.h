#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

// A button at the edge of the screen with which the player publishes what a deed has earned. The posts wait for
// as long as the scene lasts.
class MicroblogPrepostButton : public Component {
public:
    // A post to choose, and a second one unless its id is 0; each brings fans.
    struct PrepostMicroblogInfo {
        int microblogId1 = 0;
        std::string microblogTitle1{};
        int microblogAddFansCount1 = 0;
        int microblogId2 = 0;
        std::string microblogTitle2{};
        int microblogAddFansCount2 = 0;
    };
    std::vector<PrepostMicroblogInfo> waiting;

    // Shows the button of the on-screen controls, with this post waiting on it.
    static void Offer(const PrepostMicroblogInfo& info);
    static void OfferWithPortrait(int postId, const Vec3& cameraOffset);   // of the player, from there
    void AddPrepostMicroblog(const PrepostMicroblogInfo& info);            // once for each first id
    void OnPostButtonClick();

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void DoAnimation(bool show);

    Vec2 shownAt{0}, hiddenAt{0};
    bool isHiding = false;
};
