#pragma once

#include "engine/Component.h"

#include <set>

class ScrollView;

// The feed, the newest post first. Older ones come as the player scrolls down to them.
class MicroblogListPanel : public Component {
public:
    static constexpr int MAX_GENERATE_COUNT = 3;      // posts at a time
    static constexpr float VER_SCROLL_SPEED = 1000;   // units a second; five times that sideways

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> postPrefab, commentPrefab;

    void GenerateMicroblogItems();
    void PostingNewMicroblog(int id);
    void ScrollToTop();
    void ScrollToEnd();

    void OnEnable() override;
    void OnUpdate() override;

private:
    void GenerateMicroblogItem(int id);
    static Routine DisplayComment(Ref<MicroblogListPanel> feed, int postId, std::vector<int> commentIds);
    void ScrollByAxes();

    int nextStartIndex = -1;   // of the next older post
    double generatedAt = 0;    // real time
    std::set<int> postsBeingCommented;
};
