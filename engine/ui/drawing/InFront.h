#pragma once

#include "engine/Component.h"

// What lies on its object and below is drawn after everything else on the canvas, and masks above it do not
// cut it: open lists, tips, what is being dragged.
class InFront : public Component {};
