#pragma once

#include "engine/tween/Tween.h"
#include "skills/hud/SkillSlot.h"

// A slot that is there only while the player is popular enough for a skill, and blinks then.
class SA_SkillSlot : public SkillSlot {
public:
    Ref<CanvasGroup> UseableHintCanvas;   // may be missing

    bool IsUseable() const;
    void CheckUseableState() { IsUseable() ? Show() : Hide(); }

    void OnEnable() override;
    void OnDisable() override { blink.Kill(); }

protected:
    void OnInit() override;
    void UpdateShowState() override { CheckUseableState(); }

private:
    Tween blink;
};
