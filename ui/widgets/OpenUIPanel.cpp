#include "ui/widgets/OpenUIPanel.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "frontend/CreditsPanel.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(OpenUIPanel) {
    Field("action", &OpenUIPanel::playerActionName);
    Field("form", &OpenUIPanel::UIPanelName);
    Field("whenAway", &OpenUIPanel::opensWhenAway);
    Operation("TogglePanel", &OpenUIPanel::TogglePanel);
}

void OpenUIPanel::OnCreate() {
    Service<Device>().WentToBackground.Add(this, [this] {
        Ref<BaseUIForm> form = UIManager::Instance()->GetUIForm(UIPanelName);
        if (opensWhenAway && !(form && form->IsShow())) TogglePanel();
    });
}

void OpenUIPanel::OnUpdate() {
    if (!PlayerInputManager::GetButtonDown(playerActionName)) return;
    // The menu's key skips the credits.
    if (playerActionName == "Menu" && UIManager::Instance()->IsPanelShow<CreditsPanel>()) return;
    TogglePanel();
}

void OpenUIPanel::TogglePanel() {
    Ref<BaseUIForm> form = UIManager::Instance()->GetUIForm(UIPanelName);
    if (SceneSwitchManager::IsLoadingScene() || (form && form->IsPlayingAnimation())) return;
    if (form && form->IsShow()) {
        if (form->HasFocus()) form->Close();
    } else if (PlayerInputManager::PlayerActionEnabled() && !UIManager::FocusAtFrameStart()) {
        UIManager::Instance()->ShowUIForm(UIPanelName);
    }
}
