#pragma once

#include "engine/Math.h"

// How fast fingers beside the controls look about. As with the mouse, one screen height in a second is a full stick.
Vec2 FingerLook();
