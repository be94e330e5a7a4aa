#pragma once

#include "engine/Math.h"

// How far fingers beside the on-screen controls have moved in this frame, in heights of the screen.
Vec2 DragOfFingers();
