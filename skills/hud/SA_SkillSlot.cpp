#include "skills/hud/SA_SkillSlot.h"

#include "arena/audience/AudienceManager.h"
#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(SA_SkillSlot) { Field("UseableHintCanvas", &SA_SkillSlot::UseableHintCanvas); }

bool SA_SkillSlot::IsUseable() const {
    return IsVaild() && AudienceManager::instance && AudienceManager::instance->PopularityPowerLevel() > 0;
}

void SA_SkillSlot::OnInit() {
    if (!AudienceManager::instance) return;
    AudienceManager::instance->OnPopularityChangeEvent.Add(this, [this](float) { CheckUseableState(); });
}

void SA_SkillSlot::OnEnable() {
    if (!UseableHintCanvas) return;
    blink = Tween::To(UseableHintCanvas, &CanvasGroup::alpha, 1, 0.2f).From(0).Loops(Endless, Loop::ToAndFro);
}
