#include "props/PropAddRigPower.h"

#include "engine/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

REGISTER_COMPONENT(PropAddRigPower) {
    Field("power", &PropAddRigPower::Power);
    Field("pushRadius", &PropAddRigPower::RandomPowerPositionRadius);
    Field("asidePower", &PropAddRigPower::randomDirPower);
    Field("staysInArena", &PropAddRigPower::isFixToCenter);
}

void PropAddRigPower::SetPower(float power, float asidePower, bool fixToCenter) {
    Power = power;
    randomDirPower = asidePower;
    isFixToCenter = fixToCenter;
}

void PropAddRigPower::OnCreate() {
    for (const Ref<Collider>& collider : object->GetAllBelow<Collider>(Which::All)) {
        if (!collider->IsTrigger()) collidersList.push_back(collider);
    }
}

Vec3 PropAddRigPower::PushAside() const {
    constexpr float FarOut = 16, PowerToCenter = 2;
    if (isFixToCenter && Length(Position()) > FarOut) return Normalized(Flat(-Position())) * PowerToCenter;
    return Normalized(Flat(Random::InSphere())) * randomDirPower;
}

void PropAddRigPower::OnStart() {
    Vec3 push = Up * Power + PushAside();
    object->SetPosition(Position() + object->Up());
    if (Ref<Body> body = object->GetBelow<Body>()) {
        Vec3 point = Position() + Random::InSphere() * RandomPowerPositionRadius;
        body->AddForceAt(push, point, Push::VelocityChange);
    }
    StartRoutine(PassThroughOthers());
}

// Whatever threw it out doesn't stop it.
Routine PropAddRigPower::PassThroughOthers() {
    for (const Ref<Collider>& collider : collidersList) {
        if (collider) collider->SetEnabled(false);
    }
    co_await Seconds(0.2f);
    for (const Ref<Collider>& collider : collidersList) {
        if (collider) collider->SetEnabled(true);
    }
}
