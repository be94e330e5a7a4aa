#include "arena/AudienceManager.h"

#include "arena/AudienceBase.h"
#include "engine/Random.h"
#include "engine/Scenes.h"

REGISTER_COMPONENT(AudienceManager) {}

void AudienceManager::Comment(const char* operation) {
    if (instance && instance->commentaryDesk) instance->commentaryDesk->Call(operation);
}

std::vector<Ref<AudienceBase>> AudienceManager::GetRandomAudience(int count) {
    std::vector<Ref<AudienceBase>> all = Scenes::FindAll<AudienceBase>(), chosen;
    while (count-- > 0 && !all.empty()) {
        auto one = all.begin() + Random::Range(0, static_cast<int>(all.size()));
        chosen.push_back(*one);
        all.erase(one);
    }
    return chosen;
}
