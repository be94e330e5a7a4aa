#pragma once

#include "engine/Math.h"

struct DrawView;

// What the shaders know of the eye, the light and the fog: the uniform block "Frame".
namespace Lighting {

constexpr unsigned Slot = 0;         // of the block
constexpr int ShadowUnit = 7;        // the texture unit of the shadow map

// Sets the block for a view. `shadowSpace` leads from the world into the shadow map; null without shadows.
void Use(const DrawView& view, const Mat4* shadowSpace);
void RefreshReflections();
void Stop();

// The block's declaration, for the head of vertex and fragment shaders.
extern const char* const frameBlock;
// Functions for fragment shaders:
//   vec3 LightOn(vec3 place, vec3 normal, vec3 shadowPlace)   what a dull surface there receives
//   vec3 Mirrored(vec3 direction)                             what is seen in polished metal
//   vec3 Seen(vec3 color, vec3 place)                         a colour after fog and exposure
extern const char* const lightFunctions;

}   // namespace Lighting
