#include "online/cloud/EnterPlayerNamePanel.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/data/Format.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "online/EaQiroManager.h"
#include "online/TcbUtil.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/ReadingTime.h"
#include "ui/hud/HintMessagePanel.h"

REGISTER_COMPONENT(EnterPlayerNamePanel) {
    Field("input", &EnterPlayerNamePanel::m_InputField);
    Field("confirmButton", &EnterPlayerNamePanel::m_ConfirmButton);
    Field("cancelButton", &EnterPlayerNamePanel::m_CancelButton);
}

void EnterPlayerNamePanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    willHideTouchController = true;
    m_InputField->limit = TcbUtil::LongestName;
    m_InputField->onSubmitted.Add(this, [this](const std::string&) { m_ConfirmButton->Click(); });
    // Whoever writes has read.
    m_InputField->onChanged.Add(
        this, [this](const std::string&) { ReadingTime::Of(*m_ConfirmButton->object).End(); });
    m_ConfirmButton->onClick.Add(this, &EnterPlayerNamePanel::OnConfirmButtonClicked);
    m_CancelButton->onClick.Add(this, &EnterPlayerNamePanel::Close);
}

void EnterPlayerNamePanel::OnShow() {
    // Asked again while it vanishes, it has not given them back yet.
    if (!isPlayingAnimation) hadControls = PlayerInputManager::PlayerActionEnabled();
    BaseUIForm::OnShow();
    PlayerInputManager::SetPlayerActionEnabled(false);
    m_InputField->SetText(Format("J3-{0:D5}", Random::Range(0, 100'000)));
    m_ConfirmButton->SetInteractable(true);
    // It comes up under fingers that still hurry through the results.
    ReadingTime::Of(*m_ConfirmButton->object).Begin();
}

void EnterPlayerNamePanel::ProposeNothing() {
    m_InputField->SetText("");
    m_InputField->Edit();
}

void EnterPlayerNamePanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    if (hadControls) PlayerInputManager::SetPlayerActionEnabled(true);
}

// A selected control takes the press for itself, unless it belongs to the form below.
void EnterPlayerNamePanel::OnSubmit() {
    if (!UI::Selected() || !UI::Selected()->IsBelow(object)) m_ConfirmButton->Click();
}

void EnterPlayerNamePanel::OnConfirmButtonClicked() { StartRoutine(Check(m_InputField->Text())); }

// The key of what speaks against the name; empty when nothing does.
static Task<std::string> FindObjection(std::string name) {
    try {
        const bool isAllowed = co_await EaQiroManager::CheckTextAsync(name);
        if (!isAllowed) co_return "Hint.IllegalWordDetected";
        const bool isTaken = co_await TcbUtil::CheckIfPlayerNameExist(name);
        co_return isTaken ? "Hint.DuplicatedName" : "";
    } catch (const std::exception& error) {
        Log::Warning("the name can't be checked: ", error.what());
        co_return "Hint.NoServer";
    }
}

Routine EnterPlayerNamePanel::Check(std::string name) {
    if (!name.empty()) {
        m_ConfirmButton->SetInteractable(false);   // an answer may take seconds
        const std::string objection = co_await FindObjection(name);
        m_ConfirmButton->SetInteractable(true);
        if (!objection.empty()) co_return HintMessagePanel::Instance()->ShowPopMessage(objection);
        if (!IsShow()) co_return;   // cancelled meanwhile
        if (auto callback = std::exchange(m_ConfirmCallback, nullptr)) callback(name);
    }
    while (IsPlayingAnimation()) co_await NextFrame();
    Close();
}
