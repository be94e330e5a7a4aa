#include "arena/audience/FansDirection.h"

#include "engine/Type.h"

REGISTER_ENUM(FansDirection) {
    Member("N", FansDirection::N);
    Member("S", FansDirection::S);
    Member("W", FansDirection::W);
    Member("E", FansDirection::E);
}
