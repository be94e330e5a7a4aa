#pragma once

#include "skills/buffs/AttributeBuffs.h"

// The reward for a dodge at the last moment: faster, and every hit is critical, until the unit is hurt or
// spends it on a flash attack, which its animator allows meanwhile.
class Buff_FlashAttackTiming : public AttributeBuff {
public:
    Buff_FlashAttackTiming() { Set("极限闪避成功", BuffFactor::Invincible, BuffReAttachType::ReAttach, 5); }
    void OnDoEffect() override;
    void OnRemove() override;
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) override;

protected:
    void Fill(UnitAttributeNode& node) override;

private:
    void AllowFlashAttack(bool allowed);
};
