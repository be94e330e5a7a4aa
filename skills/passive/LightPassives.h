// Skills that add to their master's fire balls and destruction lights.
#pragma once

#include "skills/PlainSkill.h"

class DestructionLight;

// A fire ball toward the pointer with each fire attack.
class Skill_AddExtraFireBall : public PassiveSkill {
public:
    Skill_AddExtraFireBall();
    void OnInit() override;
    void OnStartEffect() override;
};

// A light more from each light ball that the master strikes.
class Skill_CreateLightOnHitBall_Passive : public PassiveSkill {
public:
    Skill_CreateLightOnHitBall_Passive();
    void OnInit() override;
    void OnStartEffect() override;

private:
    Vec3 lightDirection{0};
};

// Is told of the master's lights at one moment of their life.
class LightPassive : public PassiveSkill {
public:
    void OnInit() override;

protected:
    enum class Moment { Launch, Hit, CriticalHit };

    LightPassive(std::string name, std::string description, Moment moment, bool inRandomPool);
    virtual void Change(DestructionLight& light) = 0;

private:
    void OnBullet(Ref<BulletBase> bullet);

    Moment moment;
};

class Skill_LightAddDamage_Passive : public LightPassive {
public:
    Skill_LightAddDamage_Passive()
        : LightPassive("光能扩增", "发射毁灭之光时提额外提高其1点伤害值", Moment::Launch, true) {}
    void Change(DestructionLight& light) override;
};

class Skill_LightAddLastTime_Passive : public LightPassive {
public:
    Skill_LightAddLastTime_Passive()
        : LightPassive("光能扩增", "发射毁灭之光时提升其50%的基础持续时间", Moment::Launch, false) {}
    void Change(DestructionLight& light) override;
};

class Skill_LightAddSpd_Passive : public LightPassive {
public:
    Skill_LightAddSpd_Passive()
        : LightPassive("急速附魔", "发射毁灭之光时提升其100%的基础速度", Moment::Launch, true) {}
    void Change(DestructionLight& light) override;
};

class Skill_LightUpgradeCri_Passive : public LightPassive {
public:
    Skill_LightUpgradeCri_Passive()
        : LightPassive("光能暴击", "为毁灭之光提升30%的暴击概率", Moment::Launch, true) {}
    void Change(DestructionLight& light) override;
};

// A hit may split off another light, which never splits.
class Skill_LightExtraBirthOnHitOhter_Passive : public LightPassive {
public:
    Skill_LightExtraBirthOnHitOhter_Passive()
        : LightPassive("幻光", "光击中怪物时有15%概率分裂出一道持续2秒的光.(分裂的光不会重复触发)",
                       Moment::Hit, true) {}
    void Change(DestructionLight& light) override;
};

class Skill_LightUpOnCri_Passive : public LightPassive {
public:
    Skill_LightUpOnCri_Passive()
        : LightPassive("一闪", "毁灭之光在发动暴击之后,为其在0.5s内提升100%的移动速度并且赋予穿透",
                       Moment::CriticalHit, false) {}
    void Change(DestructionLight& light) override;
};
