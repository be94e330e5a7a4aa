#include "units/enemies/PlayerScaling.h"

#include "player/PlayerManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(ModifyEnemyAttackByPlayerHP) { Field("rate", &ModifyEnemyAttackByPlayerHP::rate); }
REGISTER_COMPONENT(ModifyEnemyHPByPlayerAttack) { Field("rate", &ModifyEnemyHPByPlayerAttack::rate); }

static const UnitAttributeRoot& PlayerStatus() { return PlayerManager::instance->PlayerUnit()->UnitStatus(); }

void ModifyEnemyAttackByPlayerHP::OnStart() {
    UnitAttributeRoot& status = Get<UnitBase>()->UnitStatus();
    status.Attack = Ceiling(static_cast<float>(PlayerStatus().HpMax) * rate);
    status.Calculate(true);
}

void ModifyEnemyHPByPlayerAttack::OnStart() {
    UnitAttributeRoot& status = Get<UnitBase>()->UnitStatus();
    status.Hp = Ceiling(static_cast<float>(PlayerStatus().AttackMax) * rate);
    status.Calculate(true);
}
