#include "core/config/records/SkillChipInfo.h"

#include "engine/Type.h"

REGISTER_ENUM(SkillChipType) {
    Member("None", SkillChipType::None);
    Member("Skill_JiFengYiShan", SkillChipType::Skill_JiFengYiShan);
    Member("Skill_CiYuanJianQi", SkillChipType::Skill_CiYuanJianQi);
    Member("Skill_JiXianBengJie", SkillChipType::Skill_JiXianBengJie);
    Member("Skill_XuanFengHuiZhuan", SkillChipType::Skill_XuanFengHuiZhuan);
    Member("Skill_CiTieXiYin", SkillChipType::Skill_CiTieXiYin);
    Member("Skill_NengLiangLiRen", SkillChipType::Skill_NengLiangLiRen);
    Member("Skill_NengLiangHuDun", SkillChipType::Skill_NengLiangHuDun);
    Member("Skill_HeJinZhuangJia", SkillChipType::Skill_HeJinZhuangJia);
    Member("Skill_CiLiQiangHua", SkillChipType::Skill_CiLiQiangHua);
    Member("Skill_KuaiSuQiShen", SkillChipType::Skill_KuaiSuQiShen);
    Member("Skill_ChaiJieJingTong", SkillChipType::Skill_ChaiJieJingTong);
    Member("Skill_XianZhiJieChu", SkillChipType::Skill_XianZhiJieChu);
    Member("Skill_RuoDianFenXi", SkillChipType::Skill_RuoDianFenXi);
    Member("Skill_HuanYingShanBi", SkillChipType::Skill_HuanYingShanBi);
    Member("Skill_ShanBiQiangHua", SkillChipType::Skill_ShanBiQiangHua);
    Member("Skill_DaoJuJingTong", SkillChipType::Skill_DaoJuJingTong);
    Member("Skill_RenQiYinQing", SkillChipType::Skill_RenQiYinQing);
    Member("Skill_LianXuShanBi", SkillChipType::Skill_LianXuShanBi);
    Member("Skill_LianJiJingTong", SkillChipType::Skill_LianJiJingTong);
    Member("Skill_TiaoYueQiangHua", SkillChipType::Skill_TiaoYueQiangHua);
    Member("Skill_HuanYingFanJi", SkillChipType::Skill_HuanYingFanJi);
}
