#include "props/actions/PropAction_AddSkill.h"

#include "engine/Log.h"
#include "player/PlayerManager.h"
#include "props/PickableProp.h"
#include "skills/SkillManager.h"
#include "ui/hud/ModelViewer.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PropAction_AddSkill) { Field("skill", &PropAction_AddSkill::RewardSkill); }

const Type* PropAction_AddSkill::RewardSkillType() const {
    if (RewardSkill.empty()) return Get<SkillBase>() ? &Get<SkillBase>()->GetType() : nullptr;
    const Type* type = Type::Find(RewardSkill);
    return type && type->Is<SkillBase>() ? type : nullptr;
}

void PropAction_AddSkill::OnRead() {
    if (!RewardSkill.empty() && !RewardSkillType())
        Log::Error(Describe(), ": there is no skill ", RewardSkill);
}

void PropAction_AddSkill::DoActionToUnit(Ref<UnitBase> actionUnit) {
    const Type* type = RewardSkillType();
    if (!type) return;
    // The stands may throw the same charm twice.
    Ref<SkillBase> held = actionUnit->SkillManager()->FindSkill(*type);
    if (held && held->LimitOne && &held->GetType() == type) return;
    Ref<SkillBase> skill = actionUnit->SkillManager()->AddSameSkill(*type, true);
    if (!skill || skill->skillHotButton != SkillHotButton::Prop || !actionUnit->IsPlayerUnit()) return;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::GetBossItem);
    ModelViewer::Instance()->SetTargetProp(Get<PickableProp>(), true);
}
