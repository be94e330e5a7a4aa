#include "swordcasting/workshop/freestyle/CreateNewFreestyleSwordPanel.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "player/input/PlayerInputManager.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/workshop/freestyle/FreestyleSwords.h"
#include "ui/selection/SelectableFrame.h"

REGISTER_COMPONENT(CreateNewFreestyleSwordPanel) {
    using Self = CreateNewFreestyleSwordPanel;
    Field("namePanel", &Self::namePanel);
    Field("keepOrClearPanel", &Self::m_KeepOrClearBlockPanel);
    Field("input", &Self::m_InputField);
    Field("create", &Self::m_CreateButton);
    Field("cancel", &Self::m_CancelButton);
    Field("keep", &Self::m_KeepButton);
    Field("clear", &Self::m_ClearButton);
}

void CreateNewFreestyleSwordPanel::OnAwake() {
    m_CreateButton->onClick.Add(this, &CreateNewFreestyleSwordPanel::AcceptName);
    m_InputField->onSubmitted.Add(this, [this](const std::string&) { AcceptName(); });
    m_CancelButton->onClick.Add(this, [this] { Hide(); });
    m_KeepButton->onClick.Add(this, [this] { CreateNewFreestyleSword(false); });
    m_ClearButton->onClick.Add(this, [this] { CreateNewFreestyleSword(true); });
}

void CreateNewFreestyleSwordPanel::OnEnable() {
    WorkshopDialog::OnEnable();
    ShowStep(true);
    m_InputField->SetText(SwordFiles::GetNewFreestyleSwordDefaultName());
}

void CreateNewFreestyleSwordPanel::ShowStep(bool asksForName) {
    namePanel->SetActive(asksForName);
    m_KeepOrClearBlockPanel->SetActive(!asksForName);
    SelectableFrame::Clear();
}

void CreateNewFreestyleSwordPanel::AcceptName() {
    if (FreestyleSwords::CheckNewSwordNameAvailability(m_InputField->Text())) ShowStep(false);
}

void CreateNewFreestyleSwordPanel::CreateNewFreestyleSword(bool isEmpty) {
    FreestyleSwords::CreateNewFreeStyleSword(WorkshopSword(), m_InputField->Text(), isEmpty);
    Hide();
}

void CreateNewFreestyleSwordPanel::OnSubmit() {
    (namePanel->IsActive() ? m_CreateButton : m_KeepButton)->Click();
}

// A pad has its two buttons for the two answers.
void CreateNewFreestyleSwordPanel::OnCancel() {
    (!namePanel->IsActive() && PlayerInputManager::UseGamepad() ? m_ClearButton : m_CancelButton)->Click();
}
