#include "engine/physics/Body.h"

#include "engine/physics/core/Simulation.h"

#include <algorithm>

bool Converter<Axes>::Read(const Value& value, Axes& out, Reader& reader) {
    if (value.IsBool()) {
        out = value.AsBool() ? AllAxes : NoAxes;
        return true;
    }
    const std::string& letters = value.AsText();
    if (!value.IsText() || letters.find_first_not_of("xyz") != std::string::npos) {
        return reader.Expected("true, false or some of the letters x, y and z", value);
    }
    auto has = [&](char letter) { return letters.find(letter) != std::string::npos; };
    out = {has('x'), has('y'), has('z')};
    return true;
}

Value Converter<Axes>::Write(const Axes& from) {
    if (from == AllAxes || from == NoAxes) return from.x;
    return std::string(from.x ? "x" : "") + (from.y ? "y" : "") + (from.z ? "z" : "");
}

REGISTER_COMPONENT(Body) {
    Field("mass", &Body::mass);
    Field("drag", &Body::drag);
    Field("angularDrag", &Body::angularDrag);
    Field("useGravity", &Body::useGravity);
    Field("isKinematic", &Body::isKinematic);
    Field("freezePosition", &Body::freezePosition);
    Field("freezeRotation", &Body::freezeRotation);
    Field("velocity", &Body::velocity);
    Field("angularVelocity", &Body::angularVelocity);
}

void Body::OnEnable() {
    Physics::space.Add(*this);
    Physics::simulation.Add(*this);
}

void Body::OnDisable() {
    Physics::space.Remove(*this);
    Physics::simulation.Remove(*this);
    velocity = angularVelocity = force = torque = turnAcceleration = Zero;
}

// What a push of one kind is as a force during the next step.
static float ForceFor(Push kind, float mass) {
    switch (kind) {
        case Push::Acceleration: return mass;
        case Push::Impulse: return 1 / Time::StepLength;
        case Push::VelocityChange: return mass / Time::StepLength;
        default: return 1;
    }
}

void Body::AddForce(const Vec3& value, Push kind) { force += value * ForceFor(kind, mass); }

void Body::AddForceAt(const Vec3& value, const Vec3& point, Push kind) {
    Vec3 pushed = value * ForceFor(kind, mass);
    force += pushed;
    torque += Cross(point - CenterOfMass(), pushed);
}

void Body::AddTorque(const Vec3& value, Push kind) {
    if (kind == Push::Acceleration || kind == Push::VelocityChange) {
        turnAcceleration += value * ForceFor(kind, 1);
    } else {
        torque += value * ForceFor(kind, 1);
    }
}

void Body::AddExplosion(float strength, const Vec3& center, float radius, float upward) {
    Vec3 away = CenterOfMass() - center;
    float share = 1 - Length(away) / std::max(radius, 1e-6f);
    if (share <= 0) return;
    Vec3 direction = Normalized(away + Vec3(0, upward, 0));
    AddForce((direction == Zero ? Up : direction) * strength * share);
}

Vec3 Body::CenterOfMass() const { return object->Position() + object->Rotation() * centerInObject; }
