// Plain blows for units without hit boxes of their own: a selector finds for a moment who is struck.
#pragma once

#include "skills/PlainSkill.h"
#include "units/selectors/UnitSelector.h"

struct UnitDamageInfo;

class SelectorAttackSkill : public PlainSkill {
protected:
    using PlainSkill::PlainSkill;

    // With a copy of the template, for some seconds.
    void Strike(Ref<SceneObject> selector, float seconds, LimitUnitForce relations, bool includeSelf);
    virtual void Hurt(UnitDamageInfo info);
    void ShowStrike(const std::string& effectName);

    UnitSelectorRangeData selectorData;
    int damage = 1;
};

class Skill_Attack : public SelectorAttackSkill {
public:
    Skill_Attack();
    void OnStarting() override;
    void OnStartEffect() override;
};

// Wider, and its master stays free to move.
class Skill_Attack_Fire : public SelectorAttackSkill {
public:
    float RangeAngle = 100, Range = 3;   // unread: the selector has its own

    Skill_Attack_Fire();
    void OnStarting() override;
    void OnStartEffect() override;
};

// After a moment of charging it throws back all enemies around.
class Skill_Attack_DarkSlap : public SelectorAttackSkill {
public:
    Skill_Attack_DarkSlap();
    void OnStartEffect() override;
    void OnEndding() override;

protected:
    void Hurt(UnitDamageInfo info) override;
};
