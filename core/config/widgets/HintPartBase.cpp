#include "core/config/widgets/HintPartBase.h"

#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(HintPartBase) {
    Field("KyeboardMouseHint", &HintPartBase::KyeboardMouseHint);
    Field("GamePad", &HintPartBase::GamePad);
}
REGISTER_COMPONENT(MovementHint) {}

void HintPartBase::OnStart() { UpdateShowContent(); }

void HintPartBase::UpdateShowContent() {
    KyeboardMouseHint->SetActive(false);
    GamePad->SetActive(false);
    shown = PlayerInputManager::UseGamepad() ? GamePad : KyeboardMouseHint;
    shown->SetActive(true);
}

void HintPartBase::Show() {
    UpdateShowContent();
    object->SetActive(true);
}

void HintPartBase::Hide() { object->SetActive(false); }
