#include "engine/Component.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "online/TcbUtil.h"
#include "player/input/PlayerInputManager.h"

// Shows the player's name, with a button to change it.
class PlayerNamePanel : public Component {
public:
    Ref<Label> m_PlayerNameLabel;
    Ref<Button> m_RenameButton;

    void OnCreate() override {
        m_RenameButton->onClick.Add(TcbUtil::ModifyPlayerName);
        TcbUtil::OnPlayerNameChanged.Add(this, &PlayerNamePanel::TcbUtil_OnPlayerNameChanged);
        Input::ControllerChanged.Add(this, &PlayerNamePanel::OnControllerChanged);
        OnControllerChanged(Input::LastController());
    }
    // Each time, since a page that is left ends the wait.
    void OnEnable() override { StartRoutine(RefreshUI()); }

private:
    void OnControllerChanged(Input::Controller) {
        m_RenameButton->SetInteractable(!PlayerInputManager::UseGamepad());   // which can't write
    }
    Routine RefreshUI() { co_await TcbUtil::IsAnswered(ShowName()); }
    Routine ShowName() { TcbUtil_OnPlayerNameChanged(co_await TcbUtil::GetPlayerName()); }
    void TcbUtil_OnPlayerNameChanged(const std::string& name) { m_PlayerNameLabel->SetForeignText(name); }
};

REGISTER_COMPONENT(PlayerNamePanel) {
    Field("label", &PlayerNamePanel::m_PlayerNameLabel);
    Field("renameButton", &PlayerNamePanel::m_RenameButton);
}
