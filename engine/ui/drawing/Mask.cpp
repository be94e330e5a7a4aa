/*
 * Registers Mask as a component with its radius as field.
 */
#include "engine/ui/drawing/Mask.h"

REGISTER_COMPONENT(Mask) { Field("radius", &Mask::radius); }
