#include "bosses/BossCoreBase.h"

REGISTER_COMPONENT(BossCoreBase) { Field("bossID", &BossCoreBase::bossID); }
