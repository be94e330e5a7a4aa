#pragma once

#include "core/config/ConfigValues.h"
#include "skills/units/SimpleSkillUnitBase.h"

class Animator;
class GunBase;

// Fires one gun, or two as a pair. Its work ends when they have finished their bursts.
class GunItemSkillUnitBase : public SimpleSkillUnitBase {
public:
    int relativeBattleIndex = 0;              // the boss against whom it does its full damage; 0: all
    RefBossHpFactorFloat ItemAtkFloatValue;   // the damage of a whole burst
    Ref<GunBase> Gun, SecondGun;
    Ref<Animator> WeaponAnimator;   // the first one below unless set; may be missing

    void AutoSetRefBossUnit();
    void SetFactorRefBossLevelHp();

    void SetIn(Ref<UnitBase> master) override;
    void StartWork() override;
    void StopWork() override;
    bool IsWorking() const override;
    void OnStart() override { PrepareOnce(); }

private:
    void PrepareOnce();
    void CheckEnd();
    std::vector<Ref<GunBase>> Guns() const;

    bool isPrepared = false;
};
