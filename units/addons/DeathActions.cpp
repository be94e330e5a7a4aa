#include "units/addons/DeathActions.h"

#include "bosses/PiecesController.h"

REGISTER_COMPONENT(UnitAction_DeadDropPieces) {
    Field("pieces", &UnitAction_DeadDropPieces::hipPieces);
    Field("priority", &UnitAction_DeadDropPieces::OnDeadPriority);
    Field("force", &UnitAction_DeadDropPieces::OnDeadForceTrigger);
}
REGISTER_COMPONENT(UnitAction_DeadHideOthers) {
    Field("others", &UnitAction_DeadHideOthers::others);
    Field("priority", &UnitAction_DeadHideOthers::OnDeadPriority);
    Field("force", &UnitAction_DeadHideOthers::OnDeadForceTrigger);
}

UnitEventReturnInfo UnitAction_DeadDropPieces::OnUnitDead() {
    constexpr float DestroyDelay = 3;
    if (hipPieces) hipPieces->Explode(DestroyDelay);
    return {};
}

UnitEventReturnInfo UnitAction_DeadHideOthers::OnUnitDead() {
    for (const Ref<SceneObject>& other : others) {
        if (other) other->SetActive(false);
    }
    return {};
}
