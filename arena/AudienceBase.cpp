#include "arena/AudienceBase.h"

REGISTER_COMPONENT(AudienceBase) {}
