#pragma once

#include "engine/Layers.h"
#include "engine/Math.h"

struct DrawView;

// The sun's shadows around one place.
namespace ShadowMap {

// Draws everything on these layers that casts a shadow near `focus`, and binds the map for the shaders.
// False when there are no shadows now. `shadowSpace` leads from the world to places in the map, 0 to 1.
bool Draw(const Vec3& focus, LayerMask layers, Mat4& shadowSpace);
void Stop();

}   // namespace ShadowMap
