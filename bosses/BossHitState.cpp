#include "bosses/BossControllerBase.h"
#include "units/UnitBase.h"
#include "units/actions/behaviours/TempStateBehaviour.h"

#include <utility>

// A state in which a boss staggers: that breaks off its move, and its controller is told.
class BossHitState : public UnitStateBehaviour {
public:
    void OnEnter(const StateInfo&) override {
        isMoveOver = false;
        if (Ref<BossControllerBase> boss = Boss()) boss->OnAnimationInToHit();
    }
    // While the move is being left, it still shows its marks.
    void OnUpdate(const StateInfo&) override {
        if (animator->IsInTransition() || std::exchange(isMoveOver, true)) return;
        if (Ref<BossControllerBase> boss = Boss()) boss->BreakOff();
    }

private:
    Ref<BossControllerBase> Boss() const {
        Ref<UnitBase> unit = Master();
        return unit ? unit->Get<BossControllerBase>() : nullptr;
    }

    bool isMoveOver = false;
};

REGISTER_RECORD(BossHitState) {}
