/*
 * Remembers in one flag, never lowered again, whether the single rebirth of this buff is spent.
 */
#pragma once

#include "swordcasting/buffs/SwordBuffBase.h"

// Its wielder rises again, once.
class SwordBuff303 : public SwordBuffBase {
public:
    SwordBuff303() : SwordBuffBase(303, 20, 50) {}
    UnitEventReturnInfo OnUnitDead() override;

protected:
    void Begin() override;
    void End() override;

private:
    bool hasRevived = false;
};
