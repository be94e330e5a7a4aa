#pragma once

#include "engine/Color.h"
#include "engine/effects/particles/ParticleSettings.h"

#include <vector>

struct DrawView;

// Draws many flat pictures with one call.
namespace SpriteBatch {

struct Sprite {
    Vec3 center{0};
    Vec3 right{0}, up{0};   // from the centre to the edges
    Color color;
};

// An empty list for the caller to fill; its memory is used again each time.
std::vector<Sprite>& Begin();
// Draws what was filled in. `glow`: 0 paints over what is behind, 1 adds light. Bodies that are less than
// `ahead` nearer to the eye don't hide it.
void Draw(const DrawView& view, ParticleSprite picture, float glow, bool facesEye, float ahead = 0);

}   // namespace SpriteBatch
