#include "units/damage/HitConfigData.h"

#include "engine/Type.h"

REGISTER_ENUM(AttackMaterial) {
    Member("None", AttackMaterial::None);
    Member("Metal", AttackMaterial::Metal);
    Member("Bullet", AttackMaterial::Bullet);
}

REGISTER_ENUM(UnitMaterial) {
    Member("None", UnitMaterial::None);
    Member("Metal", UnitMaterial::Metal);
    Member("Meat", UnitMaterial::Meat);
    Member("Slime", UnitMaterial::Slime);
}
