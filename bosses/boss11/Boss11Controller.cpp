#include "bosses/boss11/Boss11Controller.h"

REGISTER_COMPONENT(Boss11Controller) {}
