#include "player/Rena.h"

REGISTER_COMPONENT(Rena) {}
