#include "online/activities/TimedActivityQQPanel.h"

#include "core/config/GameConfig.h"
#include "engine/services/CloudDatabase.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "online/activities/Activities.h"
#include "online/activities/TimedActivitySubPanel.h"

REGISTER_COMPONENT(TimedActivityQQPanel) {
    Field("input", &TimedActivityQQPanel::m_InputField);
    Field("submitButton", &TimedActivityQQPanel::m_SubmitButton);
}

static std::string RaceBoard() {
    return TcbUtil::GetNormalBattleLeaderboardName(TimedActivitySubPanel::ChallengeId);
}

void TimedActivityQQPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    m_InputField->onSubmitted.Add(this, [this](const std::string&) { m_SubmitButton->Click(); });
    m_SubmitButton->onClick.Add(
        this, [this] { StartRoutine(Activities::Ask(OnSubmitButtonClick(m_InputField->Text()))); });
}

void TimedActivityQQPanel::OnShow() {
    BaseUIForm::OnShow();
    StartRoutine(Activities::Ask(RefreshStatus()));
}

Routine TimedActivityQQPanel::RefreshStatus() {
    m_SubmitButton->SetInteractable(false);
    const CloudReply reply = co_await TcbUtil::Cloud().Get(RaceBoard(), GameConfig::PlayerUUid());
    if (!reply.code.empty()) Activities::Hint(reply.code);
    if (reply.documents.empty()) co_return;
    const std::string& number = reply.documents[0]["qq"].AsText();
    m_InputField->SetText(number);
    m_SubmitButton->SetCaptionKey(number.empty() ? "TimedActivity.Contact.Submit"
                                                 : "TimedActivity.Contact.Change");
    m_SubmitButton->SetInteractable(true);
    m_InputField->EditByKeyboard();
}

Routine TimedActivityQQPanel::OnSubmitButtonClick(std::string number) {
    if (number.empty()) co_return Activities::Hint("TimedActivity.Contact.Empty");
    if (GameConfig::PlayerUUid().empty()) co_return;
    const Value fields = Value::Map{{"qq", number}};
    const CloudReply reply = co_await TcbUtil::Cloud().Update(RaceBoard(), GameConfig::PlayerUUid(), fields);
    if (!reply.code.empty())
        co_return Activities::Hint(UI::TextOf("TimedActivity.Contact.Failed") + reply.code);
    Activities::Hint("TimedActivity.Contact.Done");
    Close();
}
