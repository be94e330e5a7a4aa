// What can be struck of Ironhoof.
#pragma once

#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"

class UnitPartLookTarget;

class A1BossCore : public BossCoreBase {};

enum class A1BossArmType { Right = 0, Left = 1 };

class A1BossArmPart : public BossUnitPart {
public:
    A1BossArmType Type = A1BossArmType::Left;
};

class A1BossMainGunPart : public BossUnitPart {};

// The turret, which carries all weapons and follows the player.
class A1BossUpperPart : public UnitPart {
public:
    void OnBreakDown();
    void OnRebootFromBreakDown();

    void OnCreate() override;

private:
    Ref<UnitPartLookTarget> _lookTargetComponent;
};
