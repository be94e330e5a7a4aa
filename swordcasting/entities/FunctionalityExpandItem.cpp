/*
 * Registers the component with its record as a field.
 */
#include "swordcasting/entities/FunctionalityExpandItem.h"

REGISTER_COMPONENT(FunctionalityExpandItem) { Field("configInfo", &FunctionalityExpandItem::configInfo); }
