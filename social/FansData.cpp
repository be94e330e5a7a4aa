#include "social/FansData.h"

#include "engine/Type.h"

REGISTER_RECORD(FansData) {
    Field("totalCount", &FansData::totalCount);
    Field("newCount", &FansData::newCount);
}
