/*
 * Runs the home menu: whether a save file exists decides which buttons are shown, and most clicks
 * open another form through UIManager. OnAwake settles the buttons and attaches handlers; OnShow
 * gives its warnings and clears the battle data at each showing. Both ways into a game go through
 * ShowSaveSlots and differ only in a static flag. The handlers registered as operations are
 * reached by name, so OnAwake does not attach them.
 */
#include "frontend/HomePanel.h"

#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/save/GameSaveDataManager.h"
#include "core/save/forms/SaveSlotPanel.h"
#include "core/util/CommonUtil.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Preferences.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "frontend/CreditsPanel.h"
#include "frontend/controls/ControlSettingsPanel.h"
#include "frontend/settings/GameSettingsPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/HintMessagePanel.h"
#include "ui/panels/PrivacyPolicyPanel.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(HomePanel) {
    Field("continueGameButton", &HomePanel::continueGameButton);
    Field("newGameButton", &HomePanel::newGameButton);
    Field("gameSettingsButton", &HomePanel::gameSettingsButton);
    Field("firstGameButton", &HomePanel::firstGameButton);
    Field("agePanel", &HomePanel::agePanel);
    Field("privacyPolicyToggle", &HomePanel::privacyPolicyToggle);
    Operation("OnControlSettingsButtonClick", &HomePanel::OnControlSettingsButtonClick);
    Operation("OnExitButtonClick", &HomePanel::OnExitButtonClick);
    Operation("OnCreditsButtonClick", &HomePanel::OnCreditsButtonClick);
    Operation("OpenURL", &HomePanel::OpenURL);
}

void HomePanel::OnAwake() {
    bool hasSave = GameSaveDataManager::HasSaveFile();
    continueGameButton->object->Parent()->SetActive(hasSave);
    firstGameButton->object->SetActive(!hasSave);
    newGameButton->object->SetActive(hasSave);
    // The reference is switched before the handlers and the first selection are set, so the lines
    // below work for either button. Without a save the first selection is therefore the object of
    // firstGameButton, with one that of continueGameButton.
    if (!hasSave) newGameButton = firstGameButton;
    firstSelectObject = (hasSave ? continueGameButton : newGameButton)->object;
    continueGameButton->onClick.Add(this, &HomePanel::OnContinueGameButtonClick);
    newGameButton->onClick.Add(this, &HomePanel::OnNewGameButtonClick);
    gameSettingsButton->onClick.Add(this, &HomePanel::OnGameSettingsButtonClick);
    if (agePanel) agePanel->SetActive(false);
    // The stored answer goes in silently and before the handler is attached, so merely showing it
    // does not store it again.
    privacyPolicyToggle->SetOnSilently(PrivacyPolicyPanel::PrivacyPolicyAgreed());
    privacyPolicyToggle->onChanged.Add(PrivacyPolicyPanel::SetPrivacyPolicyAgreed);
}

// What the player would learn too late otherwise.
static void WarnOfFiles() {
    const auto warn = [](const std::string& key) {
        std::string text = Format(L10NManager::GetCurrentL10NContentByKey(key), Files::UserFolder());
        HintMessagePanel::Instance()->ShowPopMessage(text, 10);
    };
    // A closed folder wins over a makeshift one, so at most one of these two warnings shows.
    // Damaged preferences are checked apart and can add a second.
    if (!Files::IsUserFolderWritable()) {
        warn("SaveFile.Folder.Closed");
    } else if (Files::IsUserFolderMakeshift()) {
        warn("SaveFile.Folder.Makeshift");
    }
    if (Preferences::WereDamaged()) warn("SaveFile.Damaged");
}

void HomePanel::OnShow() {
    BaseUIForm::OnShow();
    WarnOfFiles();
    BattleManager::ClearData();
}

// With a key the golden button need not be selected first.
void HomePanel::OnSubmit() {
    // Acts only while nothing is selected, so a submit meant for a selected control does not also
    // click the default button.
    if (!UI::Selected()) firstSelectObject->Get<Button>()->Click();
}

static void ShowSaveSlots(bool isNewGame) {
    // The flag is static, so it must be set before the form opens and holds until the next call.
    SaveSlotPanel::isNewGame = isNewGame;
    UIManager::Instance()->ShowUIForm<SaveSlotPanel>();
}

void HomePanel::OnContinueGameButtonClick() { ShowSaveSlots(false); }
void HomePanel::OnNewGameButtonClick() { ShowSaveSlots(true); }
void HomePanel::OnGameSettingsButtonClick() { UIManager::Instance()->ShowUIForm<GameSettingsPanel>(); }
void HomePanel::OnControlSettingsButtonClick() { UIManager::Instance()->ShowUIForm<ControlSettingsPanel>(); }
void HomePanel::OnExitButtonClick() { CommonUtil::ShowQuitGamePanel(); }

void HomePanel::OnCreditsButtonClick() {
    SelectableFrame::Clear();
    // The menu is hidden by alpha alone and its object stays active; the end callback restores it
    // and closes the credits. If no form is returned, the menu stays visible.
    if (Ref<CreditsPanel> credits = UIManager::Instance()->ShowUIForm<CreditsPanel>()) {
        // The arena shows behind them, not the menu.
        CanvasGroup::Of(*object).alpha = 0;
        credits->SetEndCallback([this] {
            CanvasGroup::Of(*object).alpha = 1;
            UIManager::Instance()->CloseUIForm<CreditsPanel>();
        });
    }
}

void HomePanel::OpenURL(const std::string& url) { Service<Device>().OpenAddress(url); }
