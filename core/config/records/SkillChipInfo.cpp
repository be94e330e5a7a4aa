/*
 * Registers the skill chips with their names and labels, and converts between a chip and its name.
 * Write and Read both search the registered members, so a chip must be registered here before
 * either can handle it. Neither reports a failure: both fall back to None.
 */
#include "core/config/records/SkillChipInfo.h"

#include "engine/Type.h"

REGISTER_ENUM(SkillChipType) {
    // The label stands in for a missing text.
    auto add = [](const char* name, SkillChipType chip, const char* label) {
        Member(name, chip);
        Note(name, label);
    };
    // Read compares texts with these names, so after a name is changed here, texts with the old
    // one give None.
    add("None", SkillChipType::None, "无技能");
    add("Skill_JiFengYiShan", SkillChipType::Skill_JiFengYiShan, "疾风一闪");
    add("Skill_CiYuanJianQi", SkillChipType::Skill_CiYuanJianQi, "次元剑气");
    add("Skill_JiXianBengJie", SkillChipType::Skill_JiXianBengJie, "极限崩解");
    add("Skill_XuanFengHuiZhuan", SkillChipType::Skill_XuanFengHuiZhuan, "旋风回旋");
    add("Skill_CiTieXiYin", SkillChipType::Skill_CiTieXiYin, "磁铁吸引");
    add("Skill_NengLiangLiRen", SkillChipType::Skill_NengLiangLiRen, "能量利刃");
    add("Skill_NengLiangHuDun", SkillChipType::Skill_NengLiangHuDun, "能量护盾");
    add("Skill_HeJinZhuangJia", SkillChipType::Skill_HeJinZhuangJia, "合金装甲");
    add("Skill_CiLiQiangHua", SkillChipType::Skill_CiLiQiangHua, "磁力强化");
    add("Skill_KuaiSuQiShen", SkillChipType::Skill_KuaiSuQiShen, "快速起身");
    add("Skill_ChaiJieJingTong", SkillChipType::Skill_ChaiJieJingTong, "拆解精通");
    add("Skill_XianZhiJieChu", SkillChipType::Skill_XianZhiJieChu, "限制解除");
    add("Skill_RuoDianFenXi", SkillChipType::Skill_RuoDianFenXi, "弱点分析");
    add("Skill_HuanYingShanBi", SkillChipType::Skill_HuanYingShanBi, "幻影闪避");
    add("Skill_ShanBiQiangHua", SkillChipType::Skill_ShanBiQiangHua, "闪避强化");
    add("Skill_DaoJuJingTong", SkillChipType::Skill_DaoJuJingTong, "道具精通");
    add("Skill_RenQiYinQing", SkillChipType::Skill_RenQiYinQing, "人气引擎");
    add("Skill_LianXuShanBi", SkillChipType::Skill_LianXuShanBi, "连续闪避");
    add("Skill_LianJiJingTong", SkillChipType::Skill_LianJiJingTong, "连击精通");
    add("Skill_TiaoYueQiangHua", SkillChipType::Skill_TiaoYueQiangHua, "跳跃强化");
    add("Skill_HuanYingFanJi", SkillChipType::Skill_HuanYingFanJi, "幻影反击");
}

namespace SkillChipEnumConverter {

std::string Write(SkillChipType chip) {
    for (const auto& [name, number] : TypeFor<SkillChipType>().EnumMembers()) {
        if (number == static_cast<int64_t>(chip)) return name;
    }
    // A value that isn't registered loses its number here: written as "None", it is read back as
    // SkillChipType::None.
    return "None";
}

SkillChipType Read(const std::string& text) {
    for (const auto& [name, number] : TypeFor<SkillChipType>().EnumMembers()) {
        // The whole name must match, case included: "Skill_CiTieXiYin" gives that chip, while
        // "CiTieXiYin" or the label "磁铁吸引" gives None.
        if (name == text) return static_cast<SkillChipType>(number);
    }
    return SkillChipType::None;
}

}   // namespace SkillChipEnumConverter
