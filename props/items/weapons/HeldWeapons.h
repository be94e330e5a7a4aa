#pragma once

// Weapons that work for some seconds while the player walks.
#include "props/items/weapons/BossPartItemSkillBase.h"

// He is slow and keeps facing a boss; a dash takes him sideways without turning.
class HeldWeaponSkillBase : public BossPartNormalItemSkillBase {
public:
    HeldWeaponSkillBase() { ActiveConditionType.PermitActiveInSlience = true; }

    void OnStarting() override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;

protected:
    virtual float YawToward(const SceneObject& boss) const = 0;
    void FaceBoss();
    template <class Buff>
    void SlowDown(const std::function<void(Buff&)>& setUp);

    const char* animationKey = "";   // the animator's bool that holds the pose

private:
    void AllowTurning();

    Ref<UnitBase> m_TargetBoss;
    bool forbidsTurning = false;
};

// Flames and rays, which also make him slow to turn.
class SprayWeaponSkillBase : public HeldWeaponSkillBase {
public:
    void OnStartEffect() override;

protected:
    float YawToward(const SceneObject& boss) const override;
};

class ThermalHoleSkill : public SprayWeaponSkillBase {
public:
    static constexpr const char* UseThermalHoleAnimationKey = "IsUsingI1BossThermalHole";

    ThermalHoleSkill();
};

class BossFTailFireSkill : public SprayWeaponSkillBase {
public:
    static constexpr const char* UseTailFireAnimationKey = "IsUsingBoss2TailFireSkill";

    BossFTailFireSkill();
    void OnStarting() override;
    void OnStartEffect() override;
};

// Guns, which he holds at his left hip.
class Prop_AddSubMachineSkill : public HeldWeaponSkillBase {
public:
    static constexpr const char* UseSubMachineAnimationKey = "IsUsingSubMachine";

    Prop_AddSubMachineSkill();
    void OnStarting() override;

protected:
    float YawToward(const SceneObject& boss) const override;
};

class J1BossGatlinSkill : public Prop_AddSubMachineSkill {
public:
    static constexpr const char* UseGatlinAnimationKey = "IsUsingJ1BossGatlin";

    J1BossGatlinSkill();

protected:
    Ref<SceneObject> UnitPlace() override { return PlaceOf(anchor)->Child(0); }
    float YawToward(const SceneObject& boss) const override;
};
