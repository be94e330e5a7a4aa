/*
 * Handles thrown bullets that are moved by their physics body, and what becomes of them when they
 * land. Move only counts the time until the solid collider is switched on; contacts end the
 * flight, and DeadAction brings the body to rest and chooses between blast and dud. Bullet_Net
 * keeps all of this and replaces just the effect on those in range, while Bullet_PokemonBall
 * replaces the contacts and the ending.
 */
#include "units/bullets/exploding/Bullet_Grenade.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "core/util/CoroutineHelper.h"
#include "engine/Random.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "props/PickablePropManager.h"
#include "units/damage/DamageManager.h"

#include <algorithm>

REGISTER_COMPONENT(Bullet_Grenade) {
    Field("solidAfter", &Bullet_Grenade::RigColliderActiveDelayTime);
    Field("dudChance", &Bullet_Grenade::FailPercent);
    Field("dud", &Bullet_Grenade::FailedCreatedPrefab);
}
REGISTER_COMPONENT(Bullet_Net) { Field("holdTime", &Bullet_Net::m_ForbidMovementTime); }
REGISTER_COMPONENT(Bullet_PokemonBall) { Field("hitEffect", &Bullet_PokemonBall::HitEffect); }

// --- The grenade

void Bullet_Grenade::Init() {
    ExplodingBullet::Init();
    _rigCollider = Get<Collider>();
    // Off until Move has counted the delay; Land switches it off again for the next flight.
    _rigCollider->SetEnabled(false);
}

bool Bullet_Grenade::IsThePlayers() const { return MasterUnit && MasterUnit->IsPlayerUnit(); }

void Bullet_Grenade::Move(float dealtTime) {
    // Adds up flight time without moving anything. The timer is cleared in OnSetDefaultData, or a
    // second flight would be solid from the start.
    _rigColliderDelayTimer += dealtTime;
    if (_rigColliderDelayTimer > RigColliderActiveDelayTime) _rigCollider->SetEnabled(true);
}

void Bullet_Grenade::OnHitUnit(Ref<UnitBase>) {
    constexpr float ArmedAfter = 0.2f;   // seconds
    // Only the player's grenades end on a unit, and not in their first 0.2 s, when they may still
    // touch whoever is near the throw. An enemy's grenade does nothing here.
    if (!PassUnit && IsThePlayers() && timer >= ArmedAfter) SetDead(false);
}

void Bullet_Grenade::OnHitObstacle(Ref<Collider> wall) {
    // What a boss throws follows the common rules of exploding bullets at a wall; any other
    // grenade ends at its first obstacle.
    if (MasterUnit && MasterUnit->IsBossRootUnit()) return ExplodingBullet::OnHitObstacle(wall);
    SetDead(false);
}

void Bullet_Grenade::DeadAction() {
    BulletBase::DeadAction();
    // Read before Land brings the body to rest; a dud rolls on with it.
    Vec3 velocity = SelfRig()->velocity;
    Land();
    // The player's grenades are never duds. For the rest, a FailPercent of 0.1 means one in ten:
    // it is a fraction, not a percentage.
    bool isDud = !IsThePlayers() && Random::Chance(FailPercent);
    if (!isDud) return Explode();
    if (!FailedCreatedPrefab.empty()) LeaveDud(velocity);
}

void Bullet_Grenade::Land() {
    ComeToRest();
    _rigCollider->SetEnabled(false);
}

void Bullet_Grenade::LeaveDud(const Vec3& velocity) {
    if (auto desk = CommentaryDeskControl::Current())
        desk->OnBossSpecialBehaviourComment("UnexplodedGrenade");
    if (Ref<PickableProp> dud =
            PickablePropManager::instance->CreatePickableProp(FailedCreatedPrefab, Position())) {
        dud->object->SetRotation(object->Rotation());
        if (Ref<Body> dudBody = dud->Get<Body>()) dudBody->velocity = velocity;
    }
    SetDeadOver();
}

// The player and each boss feel the blast once. Further parts, and small enemies, only lose hit points.
void Bullet_Grenade::DoDamageWork() {
    std::vector<Ref<UnitBase>> struck;
    for (const Ref<UnitBase>& unit : EnemiesInRange()) {
        bool hasRoot = unit->IsPlayerUnit() || unit->IsBossRootUnit() || unit->IsUnitPart();
        Ref<UnitBase> root = unit->GetOwner();
        UnitDamageInfo info = GetDamageInfo(unit);
        // Marks damage that is not to count as a blast of its own. If a boss and two of its parts
        // are in range, the first of them in the list gets false and the other two true, since
        // they share an owner. Units without such a root get true at once.
        info.isUsedDamage = !hasRoot || std::ranges::find(struck, root) != struck.end();
        struck.push_back(root);
        DamageManager::DoDamage(info);
    }
}

// --- The net

// A boss may rise, land or hover meanwhile: were its height held too, it would end up in the air or under the ground.
static Routine HoldInPlace(Ref<SceneObject> caught, float seconds) {
    const Vec3 place = Flat(caught->Position());
    // The caught object may be destroyed while it is held, so it is checked again in each frame
    // before it is touched.
    for (float timer = 0; caught && !Time::HasCome(timer, seconds); timer += Time::Delta()) {
        caught->SetPosition(place + Up * caught->Position().y);
        co_await NextFrame();
    }
}

void Bullet_Net::DoDamageWork() {
    for (const Ref<UnitBase>& owner : OwnersInRange()) {
        // Works on owners rather than on single parts, so that a boss caught by several parts is
        // held by one routine.
        if (owner->IsUnitCore())
            CoroutineHelper::FastStartCoroutine(HoldInPlace(owner->object, m_ForbidMovementTime));
    }
}

// --- The capture ball

void Bullet_PokemonBall::Init() {
    Bullet_Grenade::Init();
    HitEffect->SetActive(false);
}

// Asks neither who threw the ball nor how long it has flown, so the first unit opens it. Obstacles
// call Open directly and raise no event.
void Bullet_PokemonBall::OnHitUnit(Ref<UnitBase>) {
    PlayerManager::TriggerPlayerEvent(PlayerEventType::PokemonBallHitUnit);
    Open();
}

void Bullet_PokemonBall::Open() {
    HitEffect->SetActive(true);
    Sound::Post("Play_Prop_BallHit", object);
    SetDead(true);
}

void Bullet_PokemonBall::DeadAction() {
    HitEffect->SetActive(false);
    // Calls the death of BulletBase and skips that of Bullet_Grenade, so the ball neither explodes
    // nor leaves a dud. Land must therefore be called here to stop the body and switch the
    // collider off.
    BulletBase::DeadAction();
    Land();
}
