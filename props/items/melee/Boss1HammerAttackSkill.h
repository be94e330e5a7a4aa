#pragma once

#include "props/items/ItemSkillBase.h"

// The smith's small hammer: it pounds ten times by itself while the player walks, and each blow throws a boss back.
class Boss1HammerAttackSkill : public ItemSkillBase {
public:
    static constexpr const char* UsingHammerAnimationKey = "IsUsingHammer";

    Boss1HammerAttackSkill();
    void OnStartEffect() override;

private:
    Routine Pound(Ref<AtkHelperObj> blow);
    void OnStrike(Ref<UnitBase> target, Vec3 hitPoint);
};
