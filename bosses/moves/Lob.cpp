#include "bosses/moves/Lob.h"

#include "engine/effects/VisualEffect.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "player/effects/EffectFactory.h"
#include "units/bullets/BulletBase.h"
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
    constexpr float Touching = 0.3f;   // height of the thing's middle
    if (isShown) {
        Ref<BulletBase> bullet = Get<BulletBase>();
        const bool lies = bullet && bullet->State == BulletBase::BulletState::Pause;
        if (lies && !isLying) Show("BurstCircle", Position(), bullet->DelaySetDead);
        isLying = lies;
        return;
    }
    Vec3 velocity = Get<Body>()->velocity;
    if (velocity == Zero) return;
    isShown = true;

    // The later solution of: height + rise * t - gravity / 2 * t^2 = 0.
    const float gravity = -Physics::Gravity.y, height = std::max(Position().y - Touching, 0.0f);
    float seconds = (velocity.y + std::sqrt(velocity.y * velocity.y + 2 * gravity * height)) / gravity;
    Show("LandingCircle", Position() + velocity * seconds, seconds);
}

void LandingMark::Show(const char* effect, const Vec3& place, float seconds) const {
    constexpr float AboveGround = 0.08f;
    Ref<EffectBase> mark = EffectFactory::CreateEffect(effect);
    if (!mark) return;
    mark->SetLifeTime(seconds);
    mark->object->SetPosition(Flat(place) + Up * AboveGround);
    Ref<VisualEffect> look = mark->Get<VisualEffect>();
    look->SetFloat("time", seconds);
    look->SetFloat("size", 2 * radius);
    look->Restart();
}
