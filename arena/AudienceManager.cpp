#include "arena/AudienceManager.h"

REGISTER_COMPONENT(AudienceManager) {}
