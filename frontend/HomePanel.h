#pragma once

#include "ui/framework/BaseUIForm.h"

#include <string>

class Button;
class Toggle;

// The home menu.
class HomePanel : public BaseUIForm {
public:
    Ref<Button> continueGameButton, newGameButton, gameSettingsButton;
    Ref<Button> firstGameButton;   // stands out more, in place of newGameButton while there is no save
    Ref<SceneObject> agePanel;     // for which ages the game is made; may be missing
    Ref<Toggle> privacyPolicyToggle;

    void OnContinueGameButtonClick();
    void OnNewGameButtonClick();
    void OnGameSettingsButtonClick();
    void OnControlSettingsButtonClick();
    void OnExitButtonClick();
    void OnCreditsButtonClick();
    void OpenURL(const std::string& url);   // in the browser

    void OnAwake() override;
    void OnShow() override;
    void OnSubmit() override;
    void OnCancel() override { OnExitButtonClick(); }   // not by the press that closes a form over it
};
