#include "units/addons/LightSwordSkillActiveModel.h"

#include "props/items/melee/ItemSwords.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(LightSwordSkillActiveModel) {
    Field("red", &LightSwordSkillActiveModel::RedObj);
    Field("blue", &LightSwordSkillActiveModel::BlueObj);
    Field("unit", &LightSwordSkillActiveModel::Master);
}

void LightSwordSkillActiveModel::OnEnable() {
    bool isBlue = Master && Master->SkillManager()->FindSkill<LightSwordSkill>();
    bool isRed = !isBlue && Master && Master->SkillManager()->FindSkill<LightSwordRedSkill>();
    if (BlueObj) BlueObj->SetActive(isBlue);
    if (RedObj) RedObj->SetActive(isRed);
}
