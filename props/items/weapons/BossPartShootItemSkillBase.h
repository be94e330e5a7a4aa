#pragma once

#include "props/items/weapons/BossPartItemSkillBase.h"

class GunItemSkillUnitBase;
class QtePanel;

// A weapon that is fired once. The player stands invincible and faces the nearest boss while time is slow; the shot
// goes off with the attack or prop button, or by itself when the time for aiming is nearly over. Its phases are in
// real seconds, and the affect phase lasts until the unit has done its work.
class BossPartShootItemSkillBase : public BossPartItemSkillBase {
public:
    static constexpr int ItemSkillAnimatorLayer = 1;
    static constexpr float AimingTime = 6;
    // The player's animator: the pose, and its two ends.
    static constexpr const char* AnimatorItemSkill = "PlayerItemSkill";
    static constexpr const char* AnimatorItemSkillFire = "PlayerItemSkillFire";
    static constexpr const char* AnimatorItemSkillFireEnd = "PlayerItemSkillFireEnd";

    bool IsAutoConfirmFire = false;   // there is no aiming
    bool IsUseTimeSlowEffect = true;
    bool useScreenEffect = true;   // with the slow time
    bool HelperUnitSelfControlBeforeStart =
        false;   // the unit starts with the end phase, and outlives the item

    BossPartShootItemSkillBase();

    void OnInit() override;
    void OnStarting() override;
    void OnPrepareUpdate(float deltaTime, float timer) override;
    void OnStartEffect() override;
    void OnEndding() override;
    void OnUpdate() override;

protected:
    virtual std::string GetHoldAnimationStateName() const { return GetType().Name(); }
    virtual void OnHelperUnitFire() { HelperUnit->StartWork(); }
    bool IsUnitOnItsOwn() const override { return HelperUnitSelfControlBeforeStart && _fired; }

    // For constructors: it is used at once and at full speed.
    void FireWithoutAiming();
    Ref<GunItemSkillUnitBase> GunItemSkillUnit() const;   // absent when the unit is no gun
    void EndSlowTime();
    void TellTheDesk() const;

    Ref<UnitBase> nearestBoss;             // when the aiming began; may be absent
    Ref<SceneObject> m_CurrentAimTarget;   // his head

private:
    void HoldStill();
    void SlowTime();
    void OpenAiming();
    void CloseAiming();
    void FaceNearestBoss();
    void OnHelperUnitWorkEnd();

    Ref<QtePanel> m_QtePanel;
    bool isTimeSlow = false;
    bool _fired = false;
    float aimedTime = 0;   // real seconds
};
