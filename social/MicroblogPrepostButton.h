#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

// A button among the touch controls with which the player publishes what a deed has earned.
class MicroblogPrepostButton : public Component {
public:
    // A post to choose, and a second one unless its id is 0; each brings fans.
    struct PrepostMicroblogInfo {
        int microblogId1 = 0;
        std::string microblogTitle1;
        int microblogAddFansCount1 = 0;
        int microblogId2 = 0;
        std::string microblogTitle2;
        int microblogAddFansCount2 = 0;
    };
    std::vector<PrepostMicroblogInfo> waiting;

    void AddPrepostMicroblog(const PrepostMicroblogInfo& info) { waiting.push_back(info); }
};
