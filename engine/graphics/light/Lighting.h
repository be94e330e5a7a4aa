#pragma once

#include "engine/Math.h"

#include <string>

struct DrawView;

// What the shaders know of the eye, the light and the fog: the uniform block "Frame".
namespace Lighting {

constexpr unsigned Slot = 0;    // of the block
constexpr int ShadowUnit = 7;   // the texture unit of the shadow map

// Sets the block for a view. `shadowSpace` leads from the world into the shadow map; null without shadows.
// With `glowInAlpha` bodies tell by a smaller alpha how much they glow, until the transparent ones come.
void Use(const DrawView& view, const Mat4* shadowSpace, bool glowInAlpha = false);
void EndGlowInAlpha();
void RefreshReflections();
void Stop();

// The block's declaration, for the head of vertex and fragment shaders.
extern const char* const frameBlock;
// Functions for fragment shaders:
//   vec3 LightOn(vec3 place, vec3 normal, vec3 shadowPlace)   what a dull surface there receives
//   vec3 Mirrored(vec3 direction)                             what is seen in polished metal
//   vec3 Seen(vec3 color, vec3 place)                         a colour after fog and exposure
extern const char* const lightFunctions;

// Shaders leave out what the present view does not have; software drivers and old phones would execute it
// all the same. There is a variant for each number, and `Defines` gives what stands at its head.
int Variant();
int WithoutShadows(int variant);
std::string Defines(int variant);

}   // namespace Lighting
