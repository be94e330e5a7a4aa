#pragma once

#include "skills/SkillTypes.h"

#include <string>

// The chips that the player can install, named after their skills. Passive ones have numbers above 100.
enum class SkillChipType {
    None = 0,
    Skill_JiFengYiShan = 1,
    Skill_CiYuanJianQi = 2,
    Skill_JiXianBengJie = 3,
    Skill_XuanFengHuiZhuan = 4,
    Skill_CiTieXiYin = 5,
    Skill_NengLiangLiRen = 6,
    Skill_NengLiangHuDun = 101,
    Skill_HeJinZhuangJia = 102,
    Skill_CiLiQiangHua = 103,
    Skill_KuaiSuQiShen = 104,
    Skill_ChaiJieJingTong = 106,
    Skill_XianZhiJieChu = 107,
    Skill_RuoDianFenXi = 108,
    Skill_HuanYingShanBi = 109,
    Skill_ShanBiQiangHua = 110,
    Skill_DaoJuJingTong = 111,
    Skill_RenQiYinQing = 112,
    Skill_LianXuShanBi = 113,
    Skill_LianJiJingTong = 114,
    Skill_TiaoYueQiangHua = 115,
    Skill_HuanYingFanJi = 116
};

// Chips in texts: by name. What is no chip reads as None.
namespace SkillChipEnumConverter {
std::string Write(SkillChipType chip);
SkillChipType Read(const std::string& text);
}   // namespace SkillChipEnumConverter

struct SkillChipInfo {
    SkillChipType chipType = SkillChipType::None;
    SkillType skillType = SkillType::Active;
    std::string skillName, skillDesc;   // keys of texts
};
