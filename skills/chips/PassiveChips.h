// The chips that work for as long as they are installed.
#pragma once

#include "skills/chips/PassiveChipSkillBase.h"

class AtkHelperObj;

// More hit points.
class Skill_NengLiangHuDun : public AttributeChipSkill {
public:
    Skill_NengLiangHuDun() : AttributeChipSkill(40, 20) {}

protected:
    void Fill(UnitAttributeNode& node) override;
};

// Percent more attack, for less defence.
class Skill_XianZhiJieChu : public AttributeChipSkill {
public:
    Skill_XianZhiJieChu() : AttributeChipSkill(4, 2) {}
    float SecondValue() const override { return ByQuality(6, 3); }
    void OnUpdate() override;

protected:
    void Fill(UnitAttributeNode& node) override;
};

// The damage of a critical hit in percent, instead of the usual 200.
class Skill_RuoDianFenXi : public AttributeChipSkill {
public:
    Skill_RuoDianFenXi() : AttributeChipSkill(210, 10) {}

protected:
    void Fill(UnitAttributeNode& node) override;
};

// A longer dash.
class Skill_ShanBiQiangHua : public PassiveChipSkillBase {
public:
    Skill_ShanBiQiangHua() : PassiveChipSkillBase(10, 5) {}
    void OnInit() override;
    void OnRemove() override { Scale(1 / Rate(baseValue())); }

private:
    void Scale(float rate);
};

// A higher jump, and more damage in the air.
class Skill_TiaoYueQiangHua : public PassiveChipSkillBase {
public:
    Skill_TiaoYueQiangHua() : PassiveChipSkillBase(8, 4) {}
    float SecondValue() const override { return ByQuality(4, 1); }
    void OnInit() override;
    void OnRemove() override { Scale(1 / Rate(baseValue()), 1 / Rate(SecondValue())); }

private:
    void Scale(float heightRate, float damageRate);

    std::vector<Ref<AtkHelperObj>> airAttacks;
};

// --- These do nothing by themselves. Others ask whether a unit has them: the audience, the gold magnet, and
// the states in assets/animators/player_chips.json.

template <int Value, int PerQuality>
class MarkerChipSkill : public PassiveChipSkillBase {
protected:
    MarkerChipSkill() : PassiveChipSkillBase(Value, PerQuality) {}
};

class Skill_HeJinZhuangJia : public MarkerChipSkill<4, 2> {};
class Skill_CiLiQiangHua : public MarkerChipSkill<40, 20> {};
class Skill_KuaiSuQiShen : public MarkerChipSkill<30, 10> {};
class Skill_ChaiJieJingTong : public MarkerChipSkill<4, 1> {};
class Skill_HuanYingShanBi : public MarkerChipSkill<15, 5> {};
class Skill_DaoJuJingTong : public MarkerChipSkill<8, 4> {};
class Skill_RenQiYinQing : public MarkerChipSkill<6, 3> {};
class Skill_LianXuShanBi : public MarkerChipSkill<20, 10> {};
class Skill_LianJiJingTong : public MarkerChipSkill<30, 10> {};
class Skill_HuanYingFanJi : public MarkerChipSkill<40, 20> {};
class Skill_XuLiJiaSu : public MarkerChipSkill<10, 5> {};   // has no chip
