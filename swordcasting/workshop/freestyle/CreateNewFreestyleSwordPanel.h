#pragma once

#include "swordcasting/workshop/freestyle/WorkshopDialog.h"

class Button;
class InputField;

// Asks for the name of a new freestyle sword, and then whether it begins with the blocks of the present one.
class CreateNewFreestyleSwordPanel : public WorkshopDialog {
public:
    Ref<SceneObject> namePanel, m_KeepOrClearBlockPanel;
    Ref<InputField> m_InputField;
    Ref<Button> m_CreateButton, m_CancelButton, m_KeepButton, m_ClearButton;

    void CreateNewFreestyleSword(bool isEmpty);

    void OnAwake() override;
    void OnEnable() override;
    void OnSubmit() override;
    void OnCancel() override;

private:
    void AcceptName();
    void ShowStep(bool asksForName);
};
