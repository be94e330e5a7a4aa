#pragma once

#include "engine/Color.h"
#include "engine/Math.h"

// One of the many small things that a ParticleSystem throws about.
struct Particle {
    Vec3 position{0};   // in the world; of a local system in the space of its object
    Vec3 velocity{0};
    Vec3 rotation{0};   // degrees; those that face the camera turn about z, those on the ground about y
    Vec3 spin{0};       // degrees a second
    float size = 1;     // before the system's sizeOverLife, as the colour before its colorOverLife
    Color color;
    float age = 0, life = 1;   // seconds
};
