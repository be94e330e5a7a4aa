#include "bosses/c1/C1BossController.h"

REGISTER_COMPONENT(C1BossController) {}
