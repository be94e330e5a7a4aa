#pragma once

#include "engine/Component.h"
#include "skills/SkillTypes.h"

class CanvasGroup;
class Image;
class SkillBase;

// Follows the player's skill on one button: grey while that can't be cast, filling while it cools down. It
// swells when the cooldown is over, and shakes when the button is pressed in vain.
class SkillHintIcon : public Component {
public:
    SkillHotButton targetSkillHotButton = SkillHotButton::None;
    Ref<Image> cdImage;   // may be missing
    bool showCD = true;
    float unavailableAlpha = 0.45f;

    Ref<SkillBase> targetSkill();   // absent while the player has none
    void RefreshTargetSkill();      // after the player's skills have changed
    virtual void InitTargetSkill();

    void ShakeAnimation();
    void BreathAnimation();

    void OnStart() override;
    void OnUpdate() override;

protected:
    virtual bool IsPressInVain() const;

    Ref<SkillBase> m_TargetSkill;

private:
    void OnKeyPressed();
    void ShowCooldown();
    void ComeToRest();

    Ref<CanvasGroup> m_CanvasGroup;
    Vec3 restScale{1};
    float lastFillAmount = 0;
};
