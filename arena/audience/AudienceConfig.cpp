#include "arena/audience/AudienceConfig.h"

#include "arena/audience/AudienceBase.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Templates.h"

REGISTER_RECORD(RandomAudienceConfig) {
    Field("audiencePrefab", &RandomAudienceConfig::audiencePrefab);
    Field("weight", &RandomAudienceConfig::weight);
}

REGISTER_RECORD(AudienceConfig) {
    Field("randomAudience", &AudienceConfig::randomAudience);
    Field("RandomConfigSetList", &AudienceConfig::RandomConfigSetList);
}

static Ref<AudienceBase> MemberOfTemplate(const std::string& name) {
    Ref<SceneObject> original = name.empty() ? nullptr : Templates::Find(name);
    return original ? original->Get<AudienceBase>() : nullptr;
}

static Ref<AudienceBase> ListedWithId(int id) {
    const AudienceConfig* audience = GameConfig::AudienceConfig();
    if (!audience) return nullptr;
    for (const RandomAudienceConfig& kind : audience->RandomConfigSetList) {
        Ref<AudienceBase> fan = kind.Original();
        if (fan && fan->fansConfig.id == id) return fan;
    }
    return nullptr;
}

Ref<AudienceBase> RandomAudienceConfig::Original() const { return MemberOfTemplate(audiencePrefab); }

float AudienceConfig::GetTotalWeight() const {
    float total = 0;
    for (const RandomAudienceConfig& kind : RandomConfigSetList) total += kind.weight;
    return total;
}

Ref<AudienceBase> AudienceConfig::GetFansByID(int id) {
    Ref<AudienceBase> fan = ListedWithId(id);
    const AudienceConfig* audience = GameConfig::AudienceConfig();
    return !fan && id == 0 && audience ? MemberOfTemplate(audience->randomAudience) : fan;
}

Ref<AudienceBase> AudienceConfig::GetAudiencePrefabByID(int id) {
    Ref<AudienceBase> fan = ListedWithId(id);
    if (!fan) Log::Error("没有ID为", id, "的观众");
    return fan;
}
