// What happens to other things when a unit dies. They stand on the unit's own object.
#pragma once

#include "engine/Component.h"
#include "units/UnitEvents.h"

class PiecesController;

class UnitAction_DeadDropPieces : public Component, public IUnitEventOnDead {
public:
    Ref<PiecesController> hipPieces;
    UnitEventReturnInfo OnUnitDead() override;
};

class UnitAction_DeadHideOthers : public Component, public IUnitEventOnDead {
public:
    std::vector<Ref<SceneObject>> others;
    UnitEventReturnInfo OnUnitDead() override;
};
