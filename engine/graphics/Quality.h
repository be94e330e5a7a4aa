#pragma once

#include "engine/Event.h"

// What a quality level decides. Without one these are the values.
struct QualitySettings {
    int shadowSize = 1024;    // pixels along an edge of the shadow map; 0 for none
    int shadowSamples = 2;    // 1 to 3; more are softer
    int smoothing = 4;        // samples a pixel at the edges of bodies; 0 for none
    int crowd = 250;          // members of a large audience
    float crowdDetail = 25;   // distance from which they are flat pictures
    bool screenEffects = true;
};

// The five levels of assets/quality.json, switched as a whole.
namespace Quality {

constexpr int None = -1;   // until one is chosen
constexpr int Levels = 5;

int Level();
// Acts with the next picture. Levels beyond the ends count as the last ones.
void SetLevel(int level);
const QualitySettings& Settings();
extern Event<> Changed;

}   // namespace Quality
