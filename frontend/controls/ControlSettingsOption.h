#pragma once

#include "engine/Component.h"
#include "player/input/PlayerInputManager.h"

#include <vector>

class ActionMapModifier;
class Button;
class Label;
class Toggle;

// The page on which the player chooses keys and buttons, for the kind of controller in use. Only what steers the
// fighter can be changed, so the menus always stay usable. It saves when it is hidden.
class ControlSettingsOption : public Component {
public:
    Ref<SceneObject> keyboardMouseTab, joystickTab;   // the rows go in here
    Ref<SceneObject> mapModifierPrefab;
    Ref<Button> restoreButton;
    Ref<Toggle> abRevertToggle, enableVibrationToggle;
    Ref<Label> m_KeyboardMouseModeHintText, m_ControllerModeHintText;
    Ref<SceneObject> m_KeyboardMouseModeHintImage, m_ControllerModeHintImage;

    void Restore();   // the defaults of the shown kind, after a question

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void AddRow(ControllerCategory category, int action, Input::Pole pole);
    void OnModifierClick(Ref<ActionMapModifier> row);
    void OnInputMapped(const Input::Binding& binding);
    static void TellOfLoss(const ActionMapModifier& row);
    Ref<Button> OtherButtonPressed() const;
    void StopBinding();
    void OnActiveControllerChanged(Input::Controller controller);
    void RefreshGamepadStatus();
    void RefreshAllButtonDescriptions();

    std::vector<Ref<ActionMapModifier>> rows;
    Ref<ActionMapModifier> m_CurrentModifier;   // that waits for a key
    bool isAsking = false;                      // whether to restore
};
