/*
 * Registers the shared base as a component, with no fields listed.
 */
#include "swordcasting/SwordBuffBase.h"

REGISTER_COMPONENT(SwordBuffBase) {}
