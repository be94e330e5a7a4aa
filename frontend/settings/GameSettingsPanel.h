#pragma once

#include "engine/input/Input.h"
#include "ui/framework/BaseUIForm.h"

class Button;
class DropDown;
class Label;
class ScrollRectElementLocator;
class SettingRow;
class Toggle;

// Shows the player's settings: those of the rows below it (SettingRow), the language and the quality. Every change takes effect at once; the file is written when the form hides.
class GameSettingsPanel : public BaseUIForm {
public:
    Ref<DropDown> languageSelector;
    std::vector<Ref<Toggle>> qualityToggles;   // from the lowest level to the highest
    Ref<Label> qualityDesc;                    // what the chosen one means
    Ref<Button> restoreButton, closeButton;    // the latter may be missing
    Ref<ScrollRectElementLocator> elementLocator;
    Ref<Label> idLabel;   // of the player's account; may be missing

    void RefreshUIDisplay();
    // With a gamepad the control that was used last is selected again.
    void RefreshGamepadStatus();
    void OnQualityToggleSelected(int quality);
    void OnElementSelectedAction(Ref<SceneObject> trans);
    Ref<SceneObject> CurrentSelectObject() const { return selected; }
    void SetCurrentSelectObject(Ref<SceneObject> value);
    void CopyIDToClipboard();

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnUpdate() override;
    void OnQuit() override;
    void RegistUI();
    virtual void OnRestoreButtonClick() { AskToRestore({}); }

protected:
    // Asks first. `onHidden` runs whatever the answer was.
    void AskToRestore(std::function<void()> onHidden);
    void RefreshAtFrameEnd();

private:
    std::vector<Ref<SettingRow>> Rows() const;
    void ShowQuality(int quality);
    void OnControllerChanged(Input::Controller) { RefreshGamepadStatus(); }

    Ref<SceneObject> selected;
};

// The same settings as a page of another screen.
class GameSettingsOption : public GameSettingsPanel {
public:
    Ref<Button> backButton;   // of that screen; rests while the player is asked something

    void OnEnable() override;
    void OnDisable() override;
    void OnRestoreButtonClick() override;
};
