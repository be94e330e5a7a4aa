#include "core/scene/BackToHomeOption.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/ui/controls/Button.h"
#include "player/input/PlayerInputManager.h"
#include "social/KorvaleSystem.h"

REGISTER_COMPONENT(BackToHomeOption) {
    Field("confirmButton", &BackToHomeOption::confirmButton);
    Field("cancelButton", &BackToHomeOption::cancelButton);
}

void BackToHomeOption::OnCreate() {
    confirmButton->onClick.Add([] { SceneSwitchManager::LoadScene(SceneType::HomeScene); });
    cancelButton->onClick.Add([] { KorvaleSystem::Close(); });
}

void BackToHomeOption::OnUpdate() {
    if (PlayerInputManager::GetButtonDown(InputConsts::UISubmit)) confirmButton->Click();
    if (PlayerInputManager::GetButtonDown(InputConsts::UICancel)) cancelButton->Click();
}
