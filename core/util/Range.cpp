/*
 * Registers both bounds by name, so that generic code can reach them.
 */
#include "core/util/Range.h"

#include "engine/Type.h"

REGISTER_RECORD(Range) {
    Field("min", &Range::min);
    Field("max", &Range::max);
}
