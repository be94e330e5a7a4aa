#include "ui/panels/ConfirmOption.h"

#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(ConfirmOption) { Field("confirmButton", &ConfirmOption::confirmButton); }

void ConfirmOption::OnCreate() { confirmButton->onClick.Add(this, &ConfirmOption::Confirm); }
void ConfirmOption::OnEnable() { openedIn = Time::Frame(); }

// The press that has opened the page is no answer yet, and a selected control takes it for itself.
void ConfirmOption::OnUpdate() {
    if (Time::Frame() == openedIn || UI::Selected() || UIManager::FocusAtFrameStart()) return;
    if (PlayerInputManager::GetButtonDown(InputConsts::UISubmit)) confirmButton->Click();
}
