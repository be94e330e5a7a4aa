#include "arena/AudienceManager.h"

REGISTER_COMPONENT(AudienceManager) {}

void AudienceManager::Comment(const char* operation) {
    if (instance && instance->commentaryDesk) instance->commentaryDesk->Call(operation);
}
