#include "bosses/BossControllerBase.h"
#include "units/UnitBase.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

// A state in which a boss staggers: its controller is told.
class BossHitState : public UnitStateBehaviour {
public:
    void OnEnter(const StateInfo&) override {
        Ref<UnitBase> unit = Master();
        if (Ref<BossControllerBase> boss = unit ? unit->Get<BossControllerBase>() : nullptr)
            boss->OnAnimationInToHit();
    }
};

REGISTER_RECORD(BossHitState) {}
