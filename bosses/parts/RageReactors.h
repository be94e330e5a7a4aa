#pragma once

#include "bosses/BossControllerBase.h"
#include "engine/graphics/models/Material.h"

// Follows the fight state of the boss that it stands on or below.
class RageReactor : public Component {
public:
    virtual void OnBossFightStateChange(BossFightState state) = 0;

    void OnCreate() override;
};

// Shows some objects while the boss is calm and others while it is mad. Beside its core, it hides both at its death.
class ActiveObjSelectorOnBossGetMad : public RageReactor, public IUnitEventOnDead {
public:
    std::vector<Ref<SceneObject>> NormalList, MadList;

    void OnBossFightStateChange(BossFightState state) override;
    UnitEventReturnInfo OnUnitDead() override;
};

// Gives the mesh beside it other materials while the boss is mad. An empty list leaves it as it is.
class SwapMatOnBossGetMad : public RageReactor {
public:
    std::vector<MaterialPointer> NormalMats, MadMats;

    void OnBossFightStateChange(BossFightState state) override;
};
