#pragma once

#include "engine/Component.h"
#include "engine/Standstill.h"

namespace Physics {
class Simulation;
class Space;
struct Record;
}   // namespace Physics

// Some of the world's axes; in data files true for all of them, or their letters: "xz".
struct Axes {
    bool x = false, y = false, z = false;

    bool operator==(const Axes&) const = default;
};
DECLARE_CONVERTER(Axes);
constexpr Axes AllAxes{true, true, true};
constexpr Axes NoAxes{};

// How a push works: spread over the physics step or all at once, and whether the mass resists.
enum class Push { Force, Acceleration, Impulse, VelocityChange };

// Makes its object and the colliders on and below it a thing that falls, is pushed and bumps into others.
//
//     "CapsuleCollider": { "height": 1.8 }, "Body": { "mass": 10, "freezeRotation": true }
//
// All fields can be changed at any time and count from the next physics step on; what was frozen or
// switched is restored by writing the old value back. Moving the object moves the body there. What it meets
// on the way is reported, but does not stop it: for that, give it a velocity.
class Body : public Component {
public:
    float mass = 1;
    float drag = 0;   // share of the velocity that is lost in a second
    float angularDrag = 0.05f;
    bool useGravity = true;
    bool isKinematic = false;   // goes where its object is moved and pushes others, but is never pushed
    Axes freezePosition, freezeRotation;
    Vec3 velocity{0};          // units a second
    Vec3 angularVelocity{0};   // degrees a second about the world's axes; at most FastestTurn

    static constexpr float FastestTurn = 400;

    // Pushes add up and work in the next physics step, whatever velocity is written meanwhile.
    void AddForce(const Vec3& force, Push kind = Push::Force);
    // Off the centre it also turns the body.
    void AddForceAt(const Vec3& force, const Vec3& point, Push kind = Push::Force);
    void AddTorque(const Vec3& torque, Push kind = Push::Force);
    // Away from the center for one physics step, weaker with the distance and nothing from `radius` on.
    // `upward` lowers the center, which throws things higher.
    void AddExplosion(float force, const Vec3& center, float radius, float upward = 0);
    // Around which it turns: the middle of its solid colliders.
    Vec3 CenterOfMass() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Physics::Simulation;
    friend class Physics::Space;
    friend struct Physics::Record;

    bool IsPushed() const { return !isKinematic && !IsDestroyed() && !Standstill::Holds(object); }

    bool partsAreOld = true;   // solid colliders came, went or changed
    bool partsHaveMoved = false;
    Vec3 centerInObject{0};
    // Of the next step. Every kind of push is a force that would do the same in that time.
    Vec3 force{0}, torque{0};
    Vec3 turnAcceleration{0};
};
