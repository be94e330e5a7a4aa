#include "bosses/ironhoof/A1BossParts.h"

#include "bosses/parts/UnitPartLookTarget.h"

REGISTER_ENUM(A1BossArmType) {
    Member("Right", A1BossArmType::Right);
    Member("Left", A1BossArmType::Left);
}

REGISTER_COMPONENT(A1BossCore) {}
REGISTER_COMPONENT(A1BossArmPart) { Field("side", &A1BossArmPart::Type); }
REGISTER_COMPONENT(A1BossMainGunPart) {}
REGISTER_COMPONENT(A1BossUpperPart) {}

void A1BossUpperPart::OnCreate() {
    UnitPart::OnCreate();
    _lookTargetComponent = Get<UnitPartLookTarget>();
}

void A1BossUpperPart::OnBreakDown() { _lookTargetComponent->IsPause = true; }
void A1BossUpperPart::OnRebootFromBreakDown() { _lookTargetComponent->IsPause = false; }
