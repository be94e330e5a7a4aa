/*
 * Turns away a set number of hits: each one lowers leftBlockTimes, and the buff removes itself at
 * zero.
 */
#pragma once

#include "skills/buffs/BuffBase.h"

// The next hits do nothing.
class Buff_BlockHit : public BuffBase {
public:
    Buff_BlockHit();
    void SetBlockTimes(int times) { leftBlockTimes = times; }
    void OnAdd(Ref<BuffMgrComponent> manager) override;
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo& info) override;

private:
    int leftBlockTimes = 1;
};
