#include "props/PropMark.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "props/PickableProp.h"

REGISTER_COMPONENT(PropMark) {
    Field("ring", &PropMark::ring);
    Field("spin", &PropMark::spin);
}

Vec3 PropMark::LandingPlace(const Vec3& position, const Vec3& velocity) {
    constexpr float Pull = -Physics::Gravity.y;
    // The later root of height + rise * t - pull * t² / 2 = 0.
    float rise = velocity.y;
    float seconds = (rise + std::sqrt(rise * rise + 2 * Pull * std::max(position.y, 0.0f))) / Pull;
    return Flat(position + velocity * seconds);
}

void PropMark::OnStart() {
    prop = Get<PickableProp>();
    body = prop->Rig();
    model = prop->modelBaseTrans();
    yaw = object->Euler().y;
}

void PropMark::OnLateUpdate() {
    if (spin != 0 && model) {
        yaw = WrapAngle(yaw + spin * Time::Delta());
        model->SetEuler({0, yaw, 0});
    }
    if (ring) PlaceRing();
}

void PropMark::PlaceRing() {
    constexpr float Resting = 0.9f;   // no prop's middle lies higher
    constexpr float OverSand = 0.05f, Widening = 0.12f, Widest = 1.7f;
    // Neither while it is carried nor on its way into somebody's pocket, nor when the player can't take it.
    ring->SetActive(!prop->FollowState() && !object->Parent() && !prop->ForbidPlayerPick);
    Vec3 position = Position();
    bool isFlying = body && !body->isKinematic && position.y > Resting;
    ring->SetPosition((isFlying ? LandingPlace(position, body->velocity) : Flat(position)) + Up * OverSand);
    ring->SetRotation(NoRotation);
    ring->SetLocalScale(Clamp(1 + (position.y - Resting) * Widening, 1, Widest));
}
