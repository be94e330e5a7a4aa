#include "battle/rest/objects/J3DailyChallengeLeaderboardModel.h"

#include "core/util/CommonUtil.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/data/Json.h"
#include "engine/ui/text/Label.h"
#include "social/skins/SkinReplacer.h"
#include "swordcasting/Sword.h"
#include "swordcasting/sword/SwordData.h"

REGISTER_COMPONENT(J3DailyChallengeLeaderboardModel) {
    Field("name", &J3DailyChallengeLeaderboardModel::m_InfoText);
}

void J3DailyChallengeLeaderboardModel::SetModel(const std::string& userName, const std::string& skinInfo,
                                                const std::string& swordInfo) {
    constexpr int LongestName = 16;
    object->SetActive(true);
    m_InfoText->SetForeignText(userName, LongestName);
    object->GetBelow<Animator>()->SetFloat("PoseIndex", static_cast<float>(Random::Range(1, MAX_POSE_INDEX)));
    StartRoutine(Dress(skinInfo, swordInfo));
}

Routine J3DailyChallengeLeaderboardModel::Dress(std::string skinInfo, std::string swordInfo) {
    co_await NextFrame();   // skin and sword have started by then
    constexpr const char* Source = "an entry of the rostrum";
    std::vector<int> parts;
    std::optional<SwordData> swordData = SwordData::FromJson(swordInfo, Source);
    if (!swordData || !CommonUtil::ValidJson(skinInfo) || !Json::Read(skinInfo, parts, Source)) {
        co_return object->SetActive(false);
    }
    object->GetBelow<SkinReplacer>()->LoadData(parts);
    Ref<Sword> sword = object->GetBelow<Sword>();
    sword->LoadSwordData(*swordData);
    sword->SetBakedMeshLayer("DailyChallengeModel");
}
