/*
 * Flies a fast light that looks ahead for walls before each step and is mirrored by what it meets.
 * Move asks BounceOffWall first and takes the ordinary step only if there was no wall. A wall also
 * clears the list of hurt units kept by PiercingBullet, which is what lets the light strike the
 * same enemy again. Hurt deals the damage and decides afterwards, in a callback, whether the enemy
 * throws the light back. Enchant lends it speed, damage or piercing for a while through a
 * SimpleBulletBuff.
 */
#include "units/bullets/DestructionLight.h"

#include "core/config/TagLayerConfig.h"
#include "core/templates/BattlePrefabRepertory.h"
#include "engine/Templates.h"
#include "engine/physics/Collider.h"
#include "player/effects/EffectFactory.h"
#include "units/addons/LightBall.h"
#include "units/bullets/SimpleBulletBuff.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(DestructionLight) { Field("walls", &DestructionLight::HitLayerMask); }

static constexpr int FramesAtRestAfterBounce = 2;

// The normal must have length 1. A light going down at (1, -1, 0) onto a floor with normal (0, 1,
// 0) has a dot product of -1 and leaves at (1, 1, 0).
static Vec3 Mirrored(const Vec3& direction, const Vec3& normal) {
    return direction - 2 * Dot(direction, normal) * normal;
}

void DestructionLight::Init() {
    PiercingBullet::Init();
    AllDestructionLightList.push_back(this);
}

void DestructionLight::OnDestroy() {
    std::erase_if(AllDestructionLightList, [](const Ref<DestructionLight>& light) { return !light; });
}

void DestructionLight::ResetToDefault() {
    PiercingBullet::ResetToDefault();
    // Each new flight may be split again.
    ActiveBirthOnHitSkill = true;
}

void DestructionLight::Enchant(const Enchantment& enchantment, float seconds) {
    auto node = std::make_shared<BulletAttributeNode>();
    node->Speed = enchantment.speed;
    node->Damage = enchantment.damage;
    auto buff = std::make_shared<SimpleBulletBuff>();
    buff->LastTime = seconds;
    // Both actions hold the same node, so the end takes off exactly the one that the start put on,
    // even if several enchantments overlap.
    buff->AffectAction = [this, node, enchantment] {
        AddBuffNode(node);
        if (enchantment.pierces) ThroughEnemyOnHitState.SetState(true);
    };
    buff->EndAction = [this, node, enchantment] {
        RemoveBuffNode(node);
        if (enchantment.pierces) ThroughEnemyOnHitState.SetState(false);
    };
    AddBuff(buff);
}

// --- Flight. Its steps are measured in scaled time, whatever the master's is.

void DestructionLight::OnUpdate() {
    constexpr float OutOfArena = 30;
    PiercingBullet::OnUpdate();
    // Beyond 30 units from the world's origin it is put back above the middle, with its direction
    // unchanged.
    if (Length(Position()) > OutOfArena) object->SetPosition({0, 1.15f, 0});
}

void DestructionLight::Move(float dealtTime) {
    if (!BounceOffWall()) PiercingBullet::Move(dealtTime);
}

bool DestructionLight::BounceOffWall() {
    Vec3 forward = object->Forward();
    // The ray is as long as this frame's step: at speed 100 and 1/60 s, about 1.67 units. Without
    // it the light could pass a thin wall between two frames.
    for (const RayHit& hit :
         Physics::RaycastAll(Position(), forward, Speed() * Time::Delta(), HitLayerMask)) {
        const std::string& tag = hit.collider->object->Tag();
        // The ground throws it back as well as walls; anything else in the mask is ignored.
        if (tag != TagLayerConfig::ObstacleTag && tag != TagLayerConfig::GroundTag) continue;
        if (Ref<EffectBase> wave = EffectFactory::CreateEffect("ShockWave")) {
            wave->object->SetPosition(hit.point + 0.3f * hit.normal);
            wave->object->SetForward(hit.normal);
        }
        SetForward(Mirrored(forward, hit.normal));
        // Set a little off the surface, so that the next ray does not start on the wall it has
        // just left.
        object->SetPosition(hit.point + 0.1f * hit.normal);
        ForgetHurtUnits();
        FreezeDealtCount = FramesAtRestAfterBounce;
        return true;
    }
    return false;
}

// --- Hits

// Beyond any roll, so that those who wait for critical hits hear of each one, once.
float DestructionLight::GetCriChance() { return 2; }

void DestructionLight::Hurt(Ref<UnitBase> unit) {
    // Light balls, and whatever is not on the unit layer, are neither hurt nor bounce the light.
    if (unit->Get<LightBall>() || !TagLayerConfig::IsLayer(unit->object, TagLayerConfig::UnitLayer)) return;
    UnitDamageInfo info = GetDamageInfo(unit);
    info.IsCriDamage = true;
    DamageManager::DoDamage(info, [this, unit] {
        // Runs once the damage is dealt: a unit that died of it, or is gone, does not stop the
        // light, nor does any while it pierces.
        if (unit && unit->IsAlive() && !ThroughEnemyOnHitState.IsActive()) BounceOff(*unit);
    });
}

void DestructionLight::BounceOff(UnitBase& unit) {
    Vec3 toUnit = unit.Position() - Position();
    Vec3 forward = object->Forward();
    // A unit beside or behind the light is already being left, and turning would send the light
    // back into it.
    if (Dot(toUnit, forward) <= 0) return;
    Move(Time::Delta());
    // The way to the unit is mirrored, with the flight direction as the normal, and the unit's
    // height is left out. Flying along (0, 0, 1), a unit at (0, 0, 2) sends the light straight
    // back; one at (0.5, 0, 2) gives (0.5, 0, -2).
    SetForward(Mirrored({toUnit.x, forward.y, toUnit.z}, forward));
    FreezeDealtCount = FramesAtRestAfterBounce;
}

void DestructionLight::DeadAction() {
    PiercingBullet::DeadAction();
    Ref<BattlePrefabRepertory> templates = BattlePrefabRepertory::instance;
    if (templates && templates->lightBall) Instantiate(templates->lightBall, Position());
}
