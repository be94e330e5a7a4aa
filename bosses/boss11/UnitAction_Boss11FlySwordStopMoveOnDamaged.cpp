#include "bosses/boss11/UnitAction_Boss11FlySwordStopMoveOnDamaged.h"

REGISTER_COMPONENT(UnitAction_Boss11FlySwordStopMoveOnDamaged) {
    Field("priority", &UnitAction_Boss11FlySwordStopMoveOnDamaged::OnBeingHitPriority);
    Field("force", &UnitAction_Boss11FlySwordStopMoveOnDamaged::OnBeingHitForceTrigger);
}
