// The sets that make one of their wielder's skills ready sooner.
#pragma once

#include "swordcasting/buffs/SwordBuffBase.h"

class SkillBase;

// Without that skill it changes nothing.
class CooldownSwordBuff : public SwordBuffBase {
protected:
    using SwordBuffBase::SwordBuffBase;

    virtual Ref<SkillBase> FindSkill() const = 0;
    virtual float Shortened(float cooldown) const = 0;
    void Begin() override;
    void End() override;

private:
    Ref<SkillBase> skill;
    float formerCooldown = 0;
};

// The drones' volley, by seconds.
class SwordBuff305 : public CooldownSwordBuff {
public:
    SwordBuff305() : CooldownSwordBuff(305, 15, 23) {}

protected:
    Ref<SkillBase> FindSkill() const override;
    float Shortened(float cooldown) const override { return cooldown - static_cast<float>(baseValue()); }
};

// The dash, by percent.
class SwordBuff313 : public CooldownSwordBuff {
public:
    SwordBuff313() : CooldownSwordBuff(313, 50, 100) {}

protected:
    Ref<SkillBase> FindSkill() const override;
    float Shortened(float cooldown) const override { return cooldown * (1 - Share()); }
};
