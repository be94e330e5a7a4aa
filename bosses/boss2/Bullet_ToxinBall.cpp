#include "bosses/boss2/Bullet_ToxinBall.h"

#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/physics/Body.h"
#include "units/UnitBase.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(Bullet_ToxinBall) { Field("poison", &Bullet_ToxinBall::poisonPrefab); }

void Bullet_ToxinBall::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    DamageManager::DoDamage(DamageTo(hitUnit).SetHitPosition(Position()));
    if (Ref<Body> body = Get<Body>()) body->velocity = Zero;
}

void Bullet_ToxinBall::DeadAction() {
    constexpr float Delay = 0.2f, PoisonTime = 5, PoisonHeight = 0.3f;   // scaled seconds
    BulletBase::DeadAction();
    if (Ref<Body> body = Get<Body>()) body->velocity = Zero;
    Timers::After(
        Delay,
        [this] {
            // It lies flat, however the ball has come down.
            Vec3 place{Position().x, PoisonHeight, Position().z};
            Ref<SceneObject> poison = Instantiate(poisonPrefab, place, FromEuler({0, object->Euler().y, 0}));
            // By itself: the ball may be back in its pool by then.
            poison->DestroyAfter(PoisonTime);
        },
        this);
}
