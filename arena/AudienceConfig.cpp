/*
 * Resolves the configured kinds of spectator to the AudienceBase on their templates, so that a fan
 * can be looked up by the id in its config.
 */
#include "arena/AudienceConfig.h"

#include "arena/AudienceBase.h"
#include "core/config/GameConfig.h"
#include "engine/Templates.h"

REGISTER_RECORD(RandomAudienceConfig) {
    Field("audiencePrefab", &RandomAudienceConfig::audiencePrefab);
    Field("weight", &RandomAudienceConfig::weight);
}

REGISTER_RECORD(AudienceConfig) {
    Field("randomAudience", &AudienceConfig::randomAudience);
    Field("RandomConfigSetList", &AudienceConfig::RandomConfigSetList);
}

Ref<AudienceBase> RandomAudienceConfig::Original() const {
    // Has comes first, so that a name without a template gives null instead of a call on the
    // result of Find.
    return Templates::Has(audiencePrefab) ? Templates::Find(audiencePrefab)->Get<AudienceBase>() : nullptr;
}

Ref<AudienceBase> AudienceConfig::GetFansByID(int id) {
    const AudienceConfig* audience = GameConfig::AudienceConfig();
    if (!audience) return nullptr;
    // Goes in list order: of two kinds with the same id the first wins, and kinds without an
    // AudienceBase are passed over.
    for (const RandomAudienceConfig& kind : audience->RandomConfigSetList) {
        Ref<AudienceBase> fan = kind.Original();
        if (fan && fan->fansConfig.id == id) return fan;
    }
    return nullptr;
}
