#include "yard/galleries/FormStand.h"

#include "core/config/L10NManager.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(FormStand) {
    Field("forms", &FormStand::forms);
    Field("language", &FormStand::language);
    Field("seconds", &FormStand::seconds);
}

void FormStand::OnStart() {
    if (L10NManager::instance) L10NManager::instance->SetCurrentLanguageCode(language);
    StartRoutine(ShowAll());
}

Routine FormStand::ShowAll() {
    for (const std::string& form : forms) {
        UIManager::Instance()->CloseAllUIForms();
        UIManager::Instance()->ShowUIForm(form);
        co_await RealSeconds(seconds);
    }
}

void FormStand::OnUpdate() {
    if (forms.empty() || UIManager::FocusAtFrameStart()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::Menu)) UIManager::Instance()->ShowUIForm(forms.back());
}
