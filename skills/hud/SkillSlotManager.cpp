#include "skills/hud/SkillSlotManager.h"

#include "skills/SkillManager.h"
#include "skills/hud/SkillSlot.h"

REGISTER_COMPONENT(SkillSlotManager) {}

void SkillSlotManager::OnCreate() {
    instance = this;
    InitSlotList();
}

void SkillSlotManager::InitSlotList() {
    SkillSlotList = object->GetAllBelow<SkillSlot>(Which::All);
    for (const Ref<SkillSlot>& slot : SkillSlotList) {
        slot->Init();
        slot->ClearSkillData();
    }
}

void SkillSlotManager::SetSkillMgr(Ref<SkillManager> skillMgr) {
    for (const Ref<SkillSlot>& slot : SkillSlotList) slot->ClearSkillData();
    for (const Ref<SkillBase>& skill : skillMgr->SkillList()) {
        if (!skill || skill->IsHiddenSkill()) continue;
        if (Ref<SkillSlot> slot = GetSlotByHotButton(skill->skillHotButton)) slot->ChangeSkill(skill);
    }
}

Ref<SkillSlot> SkillSlotManager::GetSlotByHotButton(SkillHotButton hotButton) const {
    for (const Ref<SkillSlot>& slot : SkillSlotList) {
        if (slot->HotButton == hotButton) return slot;
    }
    return nullptr;
}

int SkillSlotManager::GetEmptySlotIndex() const {
    for (size_t i = 0; i < SkillSlotList.size(); ++i) {
        if (!SkillSlotList[i]->IsVaild()) return static_cast<int>(i);
    }
    return -1;
}

// A slot has no way to choose a target.
void SkillSlotManager::OnSkillSlotActive(Ref<SkillSlot> skillSlot) {
    if (skillSlot->Skill()->CastType != SkillCastType::NoneTarget) return;
    skillSlot->Skill()->SetParameter();
    skillSlot->OnEndSkillPrepare();
}
