#include "skills/hud/SkillHintIcon.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/drawing/Image.h"
#include "player/PlayerManager.h"
#include "skills/SkillManager.h"

REGISTER_COMPONENT(SkillHintIcon) {
    Field("targetSkillHotButton", &SkillHintIcon::targetSkillHotButton);
    Field("cdImage", &SkillHintIcon::cdImage);
    Field("showCD", &SkillHintIcon::showCD);
    Field("unavailableAlpha", &SkillHintIcon::unavailableAlpha);
}

void SkillHintIcon::OnStart() {
    m_CanvasGroup = &CanvasGroup::Of(*object);
    restScale = object->LocalScale();
}

Ref<SkillBase> SkillHintIcon::targetSkill() {
    if (!m_TargetSkill) InitTargetSkill();
    return m_TargetSkill;
}

void SkillHintIcon::RefreshTargetSkill() {
    Ref<UnitBase> player = PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    m_TargetSkill =
        player ? player->SkillManager()->GetSkillWithSkillHotButton(targetSkillHotButton) : nullptr;
}

void SkillHintIcon::InitTargetSkill() {
    RefreshTargetSkill();
    // The other buttons are pressed too often for that.
    bool shakes =
        targetSkillHotButton == SkillHotButton::Perform || targetSkillHotButton == SkillHotButton::Rena;
    if (m_TargetSkill && shakes) m_TargetSkill->OnKeyPressedAction.Add(this, &SkillHintIcon::OnKeyPressed);
}

bool SkillHintIcon::IsPressInVain() const { return !m_TargetSkill->IsReady(); }

void SkillHintIcon::OnKeyPressed() {
    if (m_TargetSkill && IsPressInVain()) ShakeAnimation();
}

void SkillHintIcon::OnUpdate() {
    if (!targetSkill()) return;
    m_CanvasGroup->interactable = m_TargetSkill->CheckAvailable();
    m_CanvasGroup->alpha = m_CanvasGroup->interactable ? 1 : unavailableAlpha;
    if (showCD && cdImage) ShowCooldown();
}

void SkillHintIcon::ShowCooldown() {
    cdImage->SetFill(1 - m_TargetSkill->GetRemainCdPercent());
    if (cdImage->Fill() == 1 && lastFillAmount != 1) BreathAnimation();
    lastFillAmount = cdImage->Fill();
}

// A shake ends where it began, wherever the layout has put the icon.
void SkillHintIcon::ComeToRest() {
    Tween::Complete(object);
    object->SetLocalScale(restScale);
}

void SkillHintIcon::ShakeAnimation() {
    ComeToRest();
    Tween::ShakePosition(object, 0.2f, {.strength = 12, .vibrato = 30}).RealTime();
}

void SkillHintIcon::BreathAnimation() {
    ComeToRest();
    Tween::ScaleTo(object, 1.2f, 0.1f).Loops(2, Loop::ToAndFro).RealTime();
}
