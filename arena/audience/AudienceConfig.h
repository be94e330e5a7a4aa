#pragma once

#include "engine/Ref.h"

#include <string>
#include <vector>

class AudienceBase;

// A kind of spectator and its share of the crowd.
struct RandomAudienceConfig {
    std::string audiencePrefab;   // name of the template
    float weight = 1;             // 0: it only ever comes as a fan

    Ref<AudienceBase> Original() const;   // on the template; may be absent
};

// Every kind of spectator, the fans among them.
struct AudienceConfig {
    std::string randomAudience;   // template that stands for fan 0
    std::vector<RandomAudienceConfig> RandomConfigSetList;

    float GetTotalWeight() const;

    // Of the game's own list. Both are absent for an unknown id; the second one logs that.
    static Ref<AudienceBase> GetFansByID(int id);
    static Ref<AudienceBase> GetAudiencePrefabByID(int id);
};
