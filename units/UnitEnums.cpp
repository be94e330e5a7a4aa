#include "units/UnitEnums.h"

#include "engine/Type.h"

REGISTER_ENUM(UnitForce) {
    Member("Enemy", UnitForce::Enemy);
    Member("Player", UnitForce::Player);
    Member("Npc", UnitForce::Npc);
    Member("Victim", UnitForce::Victim);
}

REGISTER_ENUM(DamageType) {
    Member("Physical", DamageType::Physical);
    Member("Magic", DamageType::Magic);
    Member("Fixed", DamageType::Fixed);
}

REGISTER_ENUM(AtkType) {
    Member("WeaponAtk", AtkType::WeaponAtk);
    Member("BulletAtk", AtkType::BulletAtk);
    Member("SkillAtk", AtkType::SkillAtk);
    Member("UnavoidableAtk", AtkType::UnavoidableAtk);
}

REGISTER_ENUM(BuffFactor) {
    Member("None", BuffFactor::None);
    Member("Invincible", BuffFactor::Invincible);
    Member("Slow", BuffFactor::Slow);
    Member("SpdUp", BuffFactor::SpdUp);
    Member("Stun", BuffFactor::Stun);
    Member("HitDefUp", BuffFactor::HitDefUp);
    Member("AttributeUp", BuffFactor::AttributeUp);
}
