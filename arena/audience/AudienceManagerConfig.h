#pragma once

#include "engine/Component.h"

// A prop that is thrown once in a while, and the request that comes with it.
struct EasterEggMission {
    Ref<SceneObject> easterEggPrefab;
    int missionId = 0;
};

// What the audience sounds like, and the templates of what it throws and becomes. Beside the AudienceManager.
class AudienceManagerConfig : public Component {
public:
    std::string audienceCheersAudioID, audienceHissAudioID;   // sound events without their "Play_"
    Ref<SceneObject> GoldPropLevel1, GoldPropLevel2, GoldPropLevel3;
    std::vector<Ref<SceneObject>> RubbishTypeList, RandomItemPropList;
    Ref<SceneObject> PropHp, PropAddGood, PropMissionRequest;
    Ref<SceneObject> AudienceUnitBasePrefab;   // a spectator down in the arena
    std::vector<EasterEggMission> easterEggPrefabsRelatedTimedMission;

    // Each template once, with the request that it is first listed with.
    std::vector<EasterEggMission> EasterEggMissionIDDict() const;
};
