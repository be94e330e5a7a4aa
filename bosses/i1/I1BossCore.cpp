#include "bosses/i1/I1BossCore.h"

REGISTER_COMPONENT(I1BossCore) {}
