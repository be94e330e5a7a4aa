#pragma once

#include "engine/Ref.h"

#include <vector>

class SceneObject;

// A kind of spectator and its share of the crowd.
struct RandomAudienceConfig {
    Ref<SceneObject> audiencePrefab;
    float weight = 1;
};

// Every kind of spectator, the fans among them.
struct AudienceConfig {
    Ref<SceneObject> randomAudience;   // stands for fan 0
    std::vector<RandomAudienceConfig> RandomConfigSetList;
};
