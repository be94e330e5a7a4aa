#include "ui/widgets/ModifyPanel.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(ModifyPanel) {
    Field("confirm", &ModifyPanel::m_ConfirmButton);
    Field("cancel", &ModifyPanel::m_CancelButton);
    Field("key", &ModifyPanel::m_KeyText);
}

void ModifyPanel::OnCreate() {
    m_CanvasGroup = object->GetOrAdd<CanvasGroup>();
    m_ConfirmButton->onClick.Add(this, &ModifyPanel::OnConfirmButtonClick);
    m_CancelButton->onClick.Add(this, &ModifyPanel::OnCancelButtonClick);
}

void ModifyPanel::Hide() {
    constexpr float FadeTime = 0.25f;
    Tween::To(m_CanvasGroup, &CanvasGroup::alpha, 0.0f, FadeTime).RealTime().OnComplete([self = Ref(this)] {
        self->object->SetActive(false);
    });
    UI::SetNavigation(m_TempSendNavigationEvent);
    PlayerInputManager::SetPlayerActionEnabled(m_TempInputPermit);
}
