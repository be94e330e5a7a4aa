#include "units/damage/DamageData.h"

#include "engine/Type.h"

REGISTER_RECORD(DamageData) {
    Field("material", &DamageData::AtkMaterial);
    Field("damageType", &DamageData::DamageType);
    Field("attackType", &DamageData::AtkType);
    Field("damage", &DamageData::Damage);
    Field("hitPower", &DamageData::HitPower);
    Field("hitBackDistance", &DamageData::HitBackDis);
    Field("push", &DamageData::HitPushData);
    Field("fly", &DamageData::HitFlyData);
}
