#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/graphics/Bounds.h"
#include "engine/physics/Collider.h"

#include <vector>

// Two solid colliders begin or cease to touch.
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

// Questions about the present places of all colliders, also those written earlier in this frame. Lists of
// hits are sorted by distance, everything else by the order in which the colliders were switched on.
//
// Layers::All stands for all layers, but rays and sweeps leave out "Ignore Raycast" then; a mask that is
// made of names has what it names.
namespace Physics {

constexpr float Endless = 1e30f;
constexpr Vec3 Gravity{0, -9.81f, 0};

// The nearest hit. A collider that the ray starts in is not seen; one that it starts on, leading inward, is
// hit at distance 0.
RayHit Raycast(const Vec3& origin, const Vec3& direction, float length = Endless,
               LayerMask layers = Layers::All, Triggers triggers = Triggers::Ignore);
std::vector<RayHit> RaycastAll(const Vec3& origin, const Vec3& direction, float length = Endless,
                               LayerMask layers = Layers::All, Triggers triggers = Triggers::Ignore);

// Everything that a moving box meets, each collider once. What it overlaps at the start has distance 0 and
// the normal that leads out of it.
std::vector<RayHit> SweepBox(const Vec3& center, const Vec3& halfSize, const Quat& rotation,
                             const Vec3& direction, float length, LayerMask layers = Layers::All,
                             Triggers triggers = Triggers::Include);
// The same for a capsule between the centres of its two ends.
std::vector<RayHit> SweepCapsule(const Vec3& end, const Vec3& otherEnd, float radius, const Vec3& direction,
                                 float length, LayerMask layers = Layers::All,
                                 Triggers triggers = Triggers::Ignore);

// All colliders that reach into a ball.
std::vector<Ref<Collider>> OverlapSphere(const Vec3& center, float radius, LayerMask layers = Layers::All,
                                         Triggers triggers = Triggers::Include);

// The point of `a` that is nearest to `b`; zero when one of them is absent.
Vec3 ClosestPoint(const Ref<Collider>& a, const Ref<Collider>& b);

// Where the line of a ray enters and leaves a box along the world's axes. The distances are negative for what
// lies behind the origin.
struct Crossing {
    bool isHit = false;   // the ray itself, not only its line
    float enter = 0, exit = 0;
    Vec3 entry{0}, exitPoint{0};
};
Crossing CrossBox(const Vec3& origin, const Vec3& direction, const Bounds& box);

// The velocity with which a thing that falls freely reaches a point after some seconds.
Vec3 ThrowVelocity(const Vec3& from, const Vec3& to, float seconds);
// With a speed over the ground, but flying for `shortest` seconds at least.
Vec3 ThrowVelocityAtSpeed(const Vec3& from, const Vec3& to, float speed, float shortest = 0);

}   // namespace Physics
