#include "skills/hud/PerformanceSkillHintIcon.h"

#include "engine/ui/text/Label.h"
#include "skills/player/Action_Performance.h"

REGISTER_COMPONENT(PerformanceSkillHintIcon) {
    Field("useCountLabel", &PerformanceSkillHintIcon::useCountLabel);
}

void PerformanceSkillHintIcon::InitTargetSkill() {
    SkillHintIcon::InitTargetSkill();
    m_PerformanceSkill = dynamic_cast<Action_Performance*>(m_TargetSkill.Get());
    if (!m_PerformanceSkill) return;
    OnUseCountChanged(m_PerformanceSkill->UseCount());
    m_PerformanceSkill->OnUseCountChanged.Add(this, &PerformanceSkillHintIcon::OnUseCountChanged);
}

bool PerformanceSkillHintIcon::IsPressInVain() const {
    return SkillHintIcon::IsPressInVain() || (m_PerformanceSkill && m_PerformanceSkill->UseCount() <= 0);
}

void PerformanceSkillHintIcon::OnUseCountChanged(int useCount) {
    useCountLabel->SetText(std::to_string(useCount));
}
