/*
 * Ties the buff to the unit's TavrekSkill. It ends when the skill is gone; when it ends with the
 * skill unused, it puts the fighter down as a prop and takes the skill away.
 */
#include "skills/buffs/Buff_Tavrek.h"

#include "engine/Log.h"
#include "props/PickablePropManager.h"
#include "props/PropTavrekController.h"
#include "props/items/weapons/ThrownWeapons.h"
#include "skills/SkillManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(Buff_Tavrek) {}

void Buff_Tavrek::OnAdd(Ref<BuffMgrComponent> manager) {
    BuffBase::OnAdd(manager);
    skill = Unit().SkillManager()->FindSkill<TavrekSkill>();
    // The buff isn't removed here; a later tick does that.
    if (!skill) Log::Warning("Check Skill Fail");
}

void Buff_Tavrek::OnLast() {
    if (!skill) Remove();
}

void Buff_Tavrek::OnRemove() {
    BuffBase::OnRemove();
    // In a state other than Ready the skill is in use, so neither the prop nor the removal of the
    // skill may follow.
    if (!skill || skill->State != SkillBase::SkillRunningState::Ready) return;
    if (PickablePropManager::instance) {
        Ref<PickableProp> prop = PickablePropManager::instance->CreatePickableProp(
            "Prop_Tavrek", Unit().AttachPoints.Overhead->Position());
        if (prop) prop->Get<PropTavrekController>()->OnHoldTimeEndStart();
    }
    skill->Remove();
}
