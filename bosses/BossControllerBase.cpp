#include "bosses/BossControllerBase.h"

REGISTER_COMPONENT(BossControllerBase) {}
