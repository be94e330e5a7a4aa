#include "skills/chips/SkillChips.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/util/CommonUtil.h"
#include "skills/chips/PassiveChips.h"
#include "skills/chips/Skill_CiYuanJianQi.h"
#include "skills/chips/Skill_JiFengYiShan.h"
#include "skills/chips/Skill_JiXianBengJie.h"

namespace {

struct ChipRow {
    SkillChipType chip;
    Type& (*skill)();
};

constexpr ChipRow ChipRows[] = {
    {SkillChipType::Skill_JiFengYiShan, &Type::Of<Skill_JiFengYiShan>},
    {SkillChipType::Skill_CiYuanJianQi, &Type::Of<Skill_CiYuanJianQi>},
    {SkillChipType::Skill_JiXianBengJie, &Type::Of<Skill_JiXianBengJie>},
    {SkillChipType::Skill_XuanFengHuiZhuan, &Type::Of<Skill_XuanFengHuiXuan>},
    {SkillChipType::Skill_CiTieXiYin, &Type::Of<Skill_CiTieXiYin>},
    {SkillChipType::Skill_NengLiangLiRen, &Type::Of<Skill_NengLiangLiRen>},
    {SkillChipType::Skill_NengLiangHuDun, &Type::Of<Skill_NengLiangHuDun>},
    {SkillChipType::Skill_HeJinZhuangJia, &Type::Of<Skill_HeJinZhuangJia>},
    {SkillChipType::Skill_CiLiQiangHua, &Type::Of<Skill_CiLiQiangHua>},
    {SkillChipType::Skill_KuaiSuQiShen, &Type::Of<Skill_KuaiSuQiShen>},
    {SkillChipType::Skill_ChaiJieJingTong, &Type::Of<Skill_ChaiJieJingTong>},
    {SkillChipType::Skill_XianZhiJieChu, &Type::Of<Skill_XianZhiJieChu>},
    {SkillChipType::Skill_RuoDianFenXi, &Type::Of<Skill_RuoDianFenXi>},
    {SkillChipType::Skill_HuanYingShanBi, &Type::Of<Skill_HuanYingShanBi>},
    {SkillChipType::Skill_ShanBiQiangHua, &Type::Of<Skill_ShanBiQiangHua>},
    {SkillChipType::Skill_DaoJuJingTong, &Type::Of<Skill_DaoJuJingTong>},
    {SkillChipType::Skill_RenQiYinQing, &Type::Of<Skill_RenQiYinQing>},
    {SkillChipType::Skill_LianXuShanBi, &Type::Of<Skill_LianXuShanBi>},
    {SkillChipType::Skill_LianJiJingTong, &Type::Of<Skill_LianJiJingTong>},
    {SkillChipType::Skill_TiaoYueQiangHua, &Type::Of<Skill_TiaoYueQiangHua>},
    {SkillChipType::Skill_HuanYingFanJi, &Type::Of<Skill_HuanYingFanJi>},
};

std::string TextOrLabel(std::string text, SkillChipType chip) {
    if (!text.empty()) return text;
    const std::string& label = CommonUtil::GetEnumLabel(chip);
    return L10NManager::GetCurrentL10NContentByKey(label, label);
}

}   // namespace

namespace SkillChips {

const Type* ClassOf(SkillChipType chip) {
    for (const ChipRow& row : ChipRows) {
        if (row.chip == chip) return &row.skill();
    }
    return nullptr;
}

SkillChipType ChipOf(const Type& skill) {
    for (const ChipRow& row : ChipRows) {
        if (&row.skill() == &skill) return row.chip;
    }
    return SkillChipType::None;
}

std::string GetName(SkillChipType chip) {
    const SkillChipInfo* info = GameConfig::SkillChipInfoDic().Find(chip);
    return TextOrLabel(info ? L10NManager::GetCurrentL10NContentByKey(info->skillName) : "", chip);
}

// Only the skill knows its numbers; one without a unit does nothing.
std::string GetDescription(SkillChipType chip) {
    const Type* skill = ClassOf(chip);
    if (!skill) return TextOrLabel("", chip);
    Ref<SceneObject> holder = SceneObject::New("Chip");
    holder->Add(*skill);
    std::string text = holder->Get<SkillBase>()->GetDescription();
    holder->Destroy();
    return TextOrLabel(text, chip);
}

}   // namespace SkillChips
