#pragma once

#include "engine/Component.h"

class Label;

// One of yesterday's three best players on the rostrum, in their outfit and with their sword.
class J3DailyChallengeLeaderboardModel : public Component {
public:
    static constexpr int MAX_POSE_INDEX = 8;

    Ref<Label> m_InfoText;

    // All of it comes from other players: with anything that can't be read the model stays away.
    void SetModel(const std::string& userName, const std::string& skinInfo, const std::string& swordInfo);

private:
    Routine Dress(std::string skinInfo, std::string swordInfo);
};
