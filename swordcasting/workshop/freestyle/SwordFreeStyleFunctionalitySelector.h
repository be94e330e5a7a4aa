#pragma once

#include "engine/Component.h"

class Button;
class Label;

// The workshop's column in freestyle mode: the name of the current sword, and edit, create and load.
class SwordFreeStyleFunctionalitySelector : public Component {
public:
    Ref<Label> m_SwordNameText;
    Ref<SceneObject> m_FromSteamWorkshopIcon;
    Ref<Button> m_EditButton, m_CreateButton, m_LoadButton;
    Ref<SceneObject> m_CreateNewFreestyleSwordPanel, m_FreestyleSwordsPreviewPanel;

    void ReFocus();   // for a gamepad

    void OnCreate() override;
    void OnEnable() override;

private:
    void UpdateSwordName(const std::string& name);
};
