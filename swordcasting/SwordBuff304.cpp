/*
 * Registers the component without listing any field, not even baseValue.
 */
#include "swordcasting/SwordBuff304.h"

REGISTER_COMPONENT(SwordBuff304) {}
