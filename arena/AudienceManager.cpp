#include "arena/AudienceManager.h"

#include "engine/graphics/crowd/Crowd.h"

#include <algorithm>

REGISTER_COMPONENT(AudienceManager) {
    Order(-40);
    Field("commentaryDesk", &AudienceManager::commentaryDesk);
    Field("crowd", &AudienceManager::crowd);
    Field("fxRoot", &AudienceManager::fxRoot);
}

void AudienceManager::Comment(const char* operation) {
    if (instance && instance->commentaryDesk) instance->commentaryDesk->Call(operation);
}

void AudienceManager::ChangeExciteCount(float change) {
    constexpr float Calm = 0.15f, AllCheer = 250;
    exciteCount = std::max(exciteCount + change, 0.0f);
    if (crowd) crowd->SetExcitement(Calm + exciteCount / AllCheer);
}

void AudienceManager::PlayAllFx() {
    if (fxRoot) fxRoot->SetActive(true);
}
void AudienceManager::HideFxRoot() {
    if (fxRoot) fxRoot->SetActive(false);
}
