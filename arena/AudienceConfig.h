#pragma once

#include "engine/Ref.h"

#include <string>
#include <vector>

class AudienceBase;

// A kind of spectator and its share of the crowd.
struct RandomAudienceConfig {
    std::string audiencePrefab;   // name of the template
    float weight = 1;

    Ref<AudienceBase> Original() const;   // on the template; may be absent
};

// Every kind of spectator, the fans among them.
struct AudienceConfig {
    std::string randomAudience;   // template that stands for fan 0
    std::vector<RandomAudienceConfig> RandomConfigSetList;

    static Ref<AudienceBase> GetFansByID(int id);   // absent when there is no such fan
};
