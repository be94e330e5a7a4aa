/*
 * Registers InFront as a component that has no fields.
 */
#include "engine/ui/drawing/InFront.h"

REGISTER_COMPONENT(InFront) {}
