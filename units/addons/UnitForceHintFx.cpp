#include "units/addons/UnitForceHintFx.h"

#include "units/UnitBase.h"

REGISTER_COMPONENT(UnitForceHintFx) {
    Field("player", &UnitForceHintFx::PlayerForceFx);
    Field("enemy", &UnitForceHintFx::EnemyForceFx);
}

void UnitForceHintFx::OnCreate() { self = object->GetAbove<UnitBase>(); }

void UnitForceHintFx::OnStart() {
    if (!self) return;
    if (PlayerForceFx) PlayerForceFx->SetActive(self->UnitForce == UnitForce::Player);
    if (EnemyForceFx) EnemyForceFx->SetActive(self->UnitForce == UnitForce::Enemy);
}
