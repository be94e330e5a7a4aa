#pragma once

#include "engine/Component.h"
#include "skills/SkillTypes.h"

class SkillManager;
class SkillSlot;

// The skill slots below it, and which of a unit's skills each shows.
class SkillSlotManager : public Component {
public:
    static inline Ref<SkillSlotManager> instance;

    std::vector<Ref<SkillSlot>> SkillSlotList;

    void InitSlotList();
    void SetSkillMgr(Ref<SkillManager> skillMgr);   // of two skills on one button the later one is shown
    Ref<SkillSlot> GetSlotByHotButton(SkillHotButton hotButton) const;
    int GetEmptySlotIndex() const;   // -1 without one
    void OnSkillSlotActive(Ref<SkillSlot> skillSlot);

    void OnCreate() override;
};
