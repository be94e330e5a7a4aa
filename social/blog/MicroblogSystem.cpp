#include "social/blog/MicroblogSystem.h"

#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/ui/sprites/Sprite.h"
#include "social/blog/MicroblogConfig.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(MicroblogSystem) {}

template <class Config>
static const Config* FindRow(const OrderedMap<int, Config>& (*rows)(), int id, const char* complaint) {
    try {
        return rows().Find(id);
    } catch (const std::exception& mistake) {
        Log::Error(complaint, id, " (", mistake.what(), ")");
        return nullptr;
    }
}

const MicroblogConfig* MicroblogSystem::GetMicroblogConfigByMicroblogId(int id) {
    return FindRow(MicroblogConfig::microblogConfigDict, id, "Invalid MicroblogId: ");
}

const FollowingUserConfig* MicroblogSystem::GetFollowingUserConfigByUserId(int id) {
    return FindRow(FollowingUserConfig::followingUserConfigDict, id, "Invalid FollowingUserId: ");
}

Sprite MicroblogSystem::GetAvatar(const std::string& avatarName) {
    return Sprite("Microblog/Avatar/" + (avatarName == "Avatar_0" ? "Avatar_1" : avatarName));
}

void MicroblogSystem::OnEnable() {
    SelectableFrame::Clear();
    Service<Analytics>().Send("OpenMicroblog");
}
