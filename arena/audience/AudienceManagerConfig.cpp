#include "arena/audience/AudienceManagerConfig.h"

#include <algorithm>

REGISTER_RECORD(EasterEggMission) {
    Field("prop", &EasterEggMission::easterEggPrefab);
    Field("missionId", &EasterEggMission::missionId);
}

REGISTER_COMPONENT(AudienceManagerConfig) {
    Field("audienceCheersAudioID", &AudienceManagerConfig::audienceCheersAudioID);
    Field("audienceHissAudioID", &AudienceManagerConfig::audienceHissAudioID);
    Field("GoldPropLevel1", &AudienceManagerConfig::GoldPropLevel1);
    Field("GoldPropLevel2", &AudienceManagerConfig::GoldPropLevel2);
    Field("GoldPropLevel3", &AudienceManagerConfig::GoldPropLevel3);
    Field("RubbishTypeList", &AudienceManagerConfig::RubbishTypeList);
    Field("RandomItemPropList", &AudienceManagerConfig::RandomItemPropList);
    Field("PropHp", &AudienceManagerConfig::PropHp);
    Field("PropAddGood", &AudienceManagerConfig::PropAddGood);
    Field("PropMissionRequest", &AudienceManagerConfig::PropMissionRequest);
    Field("AudienceUnitBasePrefab", &AudienceManagerConfig::AudienceUnitBasePrefab);
    Field("easterEggs", &AudienceManagerConfig::easterEggPrefabsRelatedTimedMission);
}

std::vector<EasterEggMission> AudienceManagerConfig::EasterEggMissionIDDict() const {
    std::vector<EasterEggMission> eggs;
    for (const EasterEggMission& egg : easterEggPrefabsRelatedTimedMission) {
        bool isNew =
            std::ranges::find(eggs, egg.easterEggPrefab, &EasterEggMission::easterEggPrefab) == eggs.end();
        if (egg.easterEggPrefab && isNew) eggs.push_back(egg);
    }
    return eggs;
}
