#include "units/UnitBase.h"

REGISTER_COMPONENT(UnitBase) {}
