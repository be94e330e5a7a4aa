#pragma once

#include "engine/Layers.h"
#include "engine/effects/particles/FloatRange.h"

#include <vector>

// Where particles start and which way they fly. Sphere, HalfSphere (the upper one) and Circle (lying flat)
// start on their radius and fly outward; Cone and Box start inside and fly forward.
enum class ParticleShape { Sphere, HalfSphere, Cone, Circle, Box };

// Flat pictures made in code, and a small solid cube. Frame is a square with a bright border, Crack what a
// heavy blow leaves on the ground.
enum class ParticleSprite { Round, Soft, Spark, Star, Ring, Square, Frame, Plus, Puff, Cube, Crack };

// Toward the camera; along their way; flat on the ground; or as their rotation says.
enum class ParticleFacing { Camera, Motion, Ground, Free };

// Particles born at once. In data files a number, for the start, or {"time": 0.2, "count": 5}.
struct ParticleBurst {
    float time = 0;
    int count = 0;
};
DECLARE_CONVERTER(ParticleBurst);

// What a designer sets of a particle system. Lists over the life are evenly spread over it.
struct ParticleSettings {
    // Birth
    float duration = 1;   // seconds for which new ones appear
    bool loops = false;
    float rate = 0;   // a second
    std::vector<ParticleBurst> bursts;
    int limit = 500;   // of live ones
    ParticleShape shape = ParticleShape::Sphere;
    float radius = 0;
    float angle = 20;   // degrees of a cone to each side
    float length = 0;   // of a cone: they start anywhere within it
    Vec3 extent{1};     // of a box

    // Each one's start
    FloatRange life = 1;
    FloatRange speed = 0;
    FloatRange size = 0.2f;
    Vec3 rotation{0};         // degrees
    Vec3 rotationSpread{0};   // degrees to either side, by chance
    Vec3 spin{0};             // degrees a second to either side, by chance
    Color color;
    std::vector<Color> colors;   // one of these times the colour

    // Its life
    std::vector<float> sizeOverLife;
    std::vector<Color> colorOverLife;
    std::vector<float> alphaOverLife;
    float gravity = 0;    // 1 falls like a stone, below 0 rises
    float drag = 0;       // the part of the speed that is lost in a second, roughly
    bool local = false;   // moves and turns with the object

    // Its look
    ParticleSprite sprite = ParticleSprite::Round;
    ParticleFacing facing = ParticleFacing::Camera;
    float stretch = 0;   // seconds of its way that it is long, when it faces along it
    float glow = 0;      // 0 paints over what is behind, 1 adds light
    float ahead = 0;     // units by which bodies may be nearer to the eye and still not hide it
    float largest = 0;   // part of the picture's height that one may cover before the lens; 0 for any

    // What it hits: the components of the own object get OnParticleContact.
    LayerMask hits{0};
    float bounce = 0;   // speed left after a hit; 0 ends the particle

    // Scaled time unless `unscaled`; then only the factor slows it down.
    bool unscaled = false;
    float timeScale = 1;
    bool emitting = true;   // off: no new ones; switched on, it begins anew
};
