#pragma once

#include "skills/buffs/StateBuffs.h"

// The moment after a dash. The player can't be hurt in it, and the first attack that would have hit brings a
// reward.
class Buff_LimitDodge : public StateBuff {
public:
    Buff_LimitDodge();
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo& info) override;

    float flashAtkTimingLast = 5;   // seconds of the reward
    float extraInvincibleTime = 0;

protected:
    std::vector<BaseCountState*> States() const override;

private:
    void Reward();
    bool hasFired = false;
};
