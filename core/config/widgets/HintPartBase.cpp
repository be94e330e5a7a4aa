#include "core/config/widgets/HintPartBase.h"

#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(HintPartBase) {
    Field("KyeboardMouseHint", &HintPartBase::KyeboardMouseHint);
    Field("GamePad", &HintPartBase::GamePad);
}
REGISTER_COMPONENT(HintKey) { Field("id", &HintKey::StringId); }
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

void HintKey::OnCreate() { m_Label = object->GetBelow<Label>(Which::All); }

void MovementHint::OnStart() {
    HintPartBase::OnStart();
    for (const Ref<HintKey>& key : ShowedTypeNode()->GetAllBelow<HintKey>()) key->UpdateText();
}

void HintPartBase::Hide() { object->SetActive(false); }
