#pragma once

#include "engine/Layers.h"

#include <string>

class BulletBase;

// A flash where a bullet has met a wall or the ground: on the surface that lies in its last step, or else,
// with `looksDown`, on the one below. Invisible walls show none.
void ShowSurfaceEffect(const BulletBase& bullet, const std::string& effect, LayerMask layers, bool looksDown);
