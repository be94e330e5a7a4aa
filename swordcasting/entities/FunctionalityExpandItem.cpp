#include "swordcasting/entities/FunctionalityExpandItem.h"

REGISTER_RECORD(FunctionalityExpandItemEntityInfo) {}

REGISTER_COMPONENT(FunctionalityExpandItem) { Field("configInfo", &FunctionalityExpandItem::configInfo); }
