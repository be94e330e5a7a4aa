#include "bosses/boss6/Boss6ActionManager.h"

REGISTER_COMPONENT(Boss6ActionManager) {}
