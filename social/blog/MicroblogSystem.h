#pragma once

#include "engine/Component.h"

class Sprite;
struct FollowingUserConfig;
struct MicroblogConfig;

// The app's page with the feed.
class MicroblogSystem : public Component {
public:
    // None for an id that the tables don't have.
    static const MicroblogConfig* GetMicroblogConfigByMicroblogId(int id);
    static const FollowingUserConfig* GetFollowingUserConfigByUserId(int id);
    static Sprite GetAvatar(const std::string& avatarName);

    void OnEnable() override;
};
