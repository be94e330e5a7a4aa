#include "swordcasting/entities/SwordPart.h"

REGISTER_RECORD(SwordPartEntityInfo) {
    Field("isUsing", &SwordPartEntityInfo::isUsing);
    Field("level", &SwordPartEntityInfo::level);
}

REGISTER_COMPONENT(SwordPart) { Field("configInfo", &SwordPart::configInfo); }
