#include "bosses/moves/Lob.h"

#include "engine/effects/VisualEffect.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "player/effects/EffectFactory.h"
#include "units/movement/ParabolaMovementUtil.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(LandingMark) { Field("radius", &LandingMark::radius); }

void Lob(Ref<SceneObject> thing, const Vec3& target, float speed) {
    constexpr float ShortestFlight = 1;   // seconds
    float seconds = std::max(Length(Flat(target - thing->Position())) / speed, ShortestFlight);
    ParabolaMovementUtil::MoveByTime(thing, thing->Position(), target, seconds, false);
}

void LandingMark::OnLateUpdate() {
    constexpr float Touching = 0.3f, AboveGround = 0.08f;   // heights of the thing's middle, and of the mark
    if (isShown) return;
    Vec3 velocity = Get<Body>()->velocity;
    if (velocity == Zero) return;
    isShown = true;
    Ref<EffectBase> mark = EffectFactory::CreateEffect("LandingCircle");
    if (!mark) return;

    // The later solution of: height + rise * t - gravity / 2 * t^2 = 0.
    const float gravity = -Physics::Gravity.y, height = std::max(Position().y - Touching, 0.0f);
    float seconds = (velocity.y + std::sqrt(velocity.y * velocity.y + 2 * gravity * height)) / gravity;
    mark->SetLifeTime(seconds);
    mark->object->SetPosition(Flat(Position() + velocity * seconds) + Up * AboveGround);
    Ref<VisualEffect> look = mark->Get<VisualEffect>();
    look->SetFloat("time", seconds);
    look->SetFloat("size", 2 * radius);
    look->Restart();
}
