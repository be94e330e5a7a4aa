/*
 * Changes a unit's numbers for the passive chips that act by themselves. Attribute chips fill a
 * node that their base class adds and removes. The dash and jump chips instead multiply values in
 * place and multiply by the inverse on removal, so the quality must not change in between, or the
 * old values do not come back.
 */
#include "skills/chips/PassiveChips.h"

#include "skills/SkillManager.h"
#include "skills/player/Action_Dash.h"
#include "skills/player/Action_Jump.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkHelperObj.h"
#include "units/hitboxes/HitBoxAddOns.h"

#include <algorithm>

REGISTER_COMPONENT(Skill_NengLiangHuDun) {}
REGISTER_COMPONENT(Skill_HeJinZhuangJia) {}
REGISTER_COMPONENT(Skill_CiLiQiangHua) {}
REGISTER_COMPONENT(Skill_KuaiSuQiShen) {}
REGISTER_COMPONENT(Skill_ChaiJieJingTong) {}
REGISTER_COMPONENT(Skill_XianZhiJieChu) {}
REGISTER_COMPONENT(Skill_RuoDianFenXi) {}
REGISTER_COMPONENT(Skill_HuanYingShanBi) {}
REGISTER_COMPONENT(Skill_ShanBiQiangHua) {}
REGISTER_COMPONENT(Skill_DaoJuJingTong) {}
REGISTER_COMPONENT(Skill_RenQiYinQing) {}
REGISTER_COMPONENT(Skill_LianXuShanBi) {}
REGISTER_COMPONENT(Skill_LianJiJingTong) {}
REGISTER_COMPONENT(Skill_TiaoYueQiangHua) {}
REGISTER_COMPONENT(Skill_HuanYingFanJi) {}
REGISTER_COMPONENT(Skill_XuLiJiaSu) {}

void Skill_NengLiangHuDun::Fill(UnitAttributeNode& node) { node.Hp = Truncate(baseValue()); }

void Skill_XianZhiJieChu::Fill(UnitAttributeNode& node) {
    // The node's own share is taken out first, or the bonus would feed on itself at each update.
    // With an AttackMax of 62, 2 of it from this node, 4 percent of the other 60 is 2.4, which is
    // cut to 2.
    int others = MasterUnit()->UnitStatus().AttackMax - node.Attack;
    node.Attack = std::max(Truncate(0.01f * baseValue() * static_cast<float>(others)), 1);
    node.Defend = -Truncate(SecondValue());
}

// The sword adds its attack later, and gold adds more during the fight.
void Skill_XianZhiJieChu::OnUpdate() {
    int before = ownNode->Attack;
    Fill(*ownNode);
    if (ownNode->Attack != before) MasterUnit()->UpdateBuffNodeData();
}

void Skill_RuoDianFenXi::Fill(UnitAttributeNode& node) {
    // Only the part above 200 percent goes into the node: 210 gives 0.1.
    node.CriExtraDamageFactor = (baseValue() - 200) * 0.01f;
}

void Skill_ShanBiQiangHua::OnInit() {
    PassiveChipSkillBase::OnInit();
    Scale(Rate(baseValue()));
}

void Skill_ShanBiQiangHua::Scale(float rate) {
    if (Ref<Action_Dash> dash = MasterSkillManager()->FindSkill<Action_Dash>()) dash->distance *= rate;
}

void Skill_TiaoYueQiangHua::OnInit() {
    PassiveChipSkillBase::OnInit();
    for (const Ref<AirAttack>& attack : MasterUnit()->object->GetAllBelow<AirAttack>(Which::All)) {
        // Remembered, so that the removal scales back the same hit boxes.
        airAttacks.push_back(attack->AtkObj());
    }
    Scale(Rate(baseValue()), Rate(SecondValue()));
}

void Skill_TiaoYueQiangHua::Scale(float heightRate, float damageRate) {
    if (Ref<Action_Jump> jump = MasterSkillManager()->FindSkill<Action_Jump>())
        jump->maxJumpTime *= heightRate;
    for (const Ref<AtkHelperObj>& hitBox : airAttacks) {
        if (hitBox) hitBox->AtkDamageFactor *= damageRate;
    }
}
