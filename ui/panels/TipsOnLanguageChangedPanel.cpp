/*
 * Writes the code of the chosen language to the settings and saves them, then closes the open
 * forms and loads the home scene.
 */
#include "ui/panels/TipsOnLanguageChangedPanel.h"

#include "core/config/L10NManager.h"
#include "core/config/SettingManager.h"
#include "core/config/Settings.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/ui/controls/Button.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(TipsOnLanguageChangedPanel) {
    Field("currentIndex", &TipsOnLanguageChangedPanel::currentIndex);
    Field("confirmButton", &TipsOnLanguageChangedPanel::confirmButton);
}

void TipsOnLanguageChangedPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    confirmButton->onClick.Add(this, &TipsOnLanguageChangedPanel::ReloadScene);
}

void TipsOnLanguageChangedPanel::ReloadScene() {
    const std::vector<std::string>& codes = L10NManager::instance->LanguageCodeList();
    // The index has to fit the present code list: at throws for one beyond it, and for -1, which
    // the cast makes huge. That happens before anything is saved or closed.
    SettingManager::GetSettings().language = codes.at(static_cast<size_t>(currentIndex));
    SettingManager::Save();
    UIManager::Instance()->CloseAllUIForms();
    SceneSwitchManager::LoadScene(SceneType::HomeScene);
}
