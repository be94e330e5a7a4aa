#include "props/items/weapons/BossPartItemSkillBase.h"

#include "core/time/AdvanceTimeComponent.h"
#include "engine/Log.h"

REGISTER_COMPONENT(BossPartItemSkillBase) {}
REGISTER_COMPONENT(BossPartNormalItemSkillBase) {}

void BossPartItemSkillBase::OnInit() {
    ItemSkillBase::OnInit();
    HelperUnit = SkillUnitBase::GetSkillUnit(GetSkillUnitName());
    if (!HelperUnit) {
        Log::Error(GetSkillUnitName(), "Unit Not Load");
        return;
    }
    HelperUnit->SetIn(MasterUnit());
    HelperUnit->object->Add<AdvanceTimeComponent>()->groupName = MasterUnit()->TimeComponent()->groupName;
    HelperUnit->object->SetParent(UnitPlace(), Keep::Nothing);
}

Ref<SceneObject> BossPartItemSkillBase::UnitPlace() {
    return anchor && PlayerWeaponHelper() ? PlaceOf(anchor) : MasterUnit()->AttachPoints.Overhead;
}

// Without its unit it would hold the player for ever; it only frees his hands then.
void BossPartItemSkillBase::StartSkill() {
    if (HelperUnit) return ItemSkillBase::StartSkill();
    OnEndSkill();
    Remove();
}

void BossPartItemSkillBase::OnRemove() {
    ItemSkillBase::OnRemove();
    if (!HelperUnit) return;
    if (!IsUnitOnItsOwn()) {
        HelperUnit->StopWork();
        HelperUnit->Hide();
    }
    HelperUnit->Remove(IsUnitOnItsOwn());
}

void BossPartNormalItemSkillBase::OnStartEffect() {
    BossPartItemSkillBase::OnStartEffect();
    HelperUnit->Show();
    if (isAutoStart) HelperUnit->StartWork();
}
