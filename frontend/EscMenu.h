#pragma once

#include "ui/framework/BaseUIForm.h"

#include <string>

class Button;

// The pause menu. The game stands still while it is shown, whatever way leads out of it.
class EscMenu : public BaseUIForm {
public:
    Ref<Button> continueGameButton, retryBattleButton, gameSettingsButton;
    Ref<Button> backHomeButton, backToRestRoomButton;
    std::string showAudio;   // sound of its opening

    void Continue();
    void RetryBattle();
    void OpenGameSettings();
    void OpenControlSettings();
    void BackToRestRoom();
    void BackHome();
    void ExitGame();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;

private:
    void RegistButtons();
    void ShowButtonsOfScene();
    void LeaveBattle();
};
