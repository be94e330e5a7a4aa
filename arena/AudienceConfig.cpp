#include "arena/AudienceConfig.h"

#include "engine/Component.h"

REGISTER_RECORD(RandomAudienceConfig) {
    Field("audiencePrefab", &RandomAudienceConfig::audiencePrefab);
    Field("weight", &RandomAudienceConfig::weight);
}

REGISTER_RECORD(AudienceConfig) {
    Field("randomAudience", &AudienceConfig::randomAudience);
    Field("RandomConfigSetList", &AudienceConfig::RandomConfigSetList);
}
