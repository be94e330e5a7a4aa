#pragma once

#include "engine/ui/drawing/Atlas.h"

// All sprites that have been drawn, each for its size in pixels; their colours are premultiplied.
Atlas& SpriteAtlas();
