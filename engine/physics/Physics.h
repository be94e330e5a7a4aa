#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"

class Collider;

// Two solid bodies begin or cease to touch.
struct Contact {
    Ref<Collider> own, other;
    Vec3 point{0};
    Vec3 normal{0};   // away from the other
};

struct RayHit {
    Ref<Collider> collider;
    Vec3 point{0};
    Vec3 normal{0};
    float distance = 0;

    explicit operator bool() const { return bool(collider); }
};

enum class Triggers { Ignore, Include };

// Questions about the present places of all colliders, also those written earlier in this frame.
namespace Physics {

constexpr float Endless = 1e30f;

RayHit Raycast(const Vec3& origin, const Vec3& direction, float length = Endless, LayerMask layers = Layers::All,
               Triggers triggers = Triggers::Ignore);

}   // namespace Physics
