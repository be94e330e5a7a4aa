#include "frontend/ConfirmPanel.h"

#include "core/config/L10NManager.h"
#include "engine/data/Format.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/ReadingTime.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/SelectableFrame.h"

#include <utility>

REGISTER_COMPONENT(ConfirmPanel) {
    Field("titleLabel", &ConfirmPanel::titleLabel);
    Field("contentLabel", &ConfirmPanel::contentLabel);
    Field("countLabel", &ConfirmPanel::countLabel);
    Field("confirmButton", &ConfirmPanel::confirmButton);
    Field("cancelButton", &ConfirmPanel::cancelButton);
    Field("icon", &ConfirmPanel::icon);
}

static void RunOnce(std::function<void()>& callback) {
    if (auto action = std::exchange(callback, nullptr)) action();
}

Ref<ConfirmPanel> ConfirmPanel::Ask(Question question) {
    Ref<ConfirmPanel> panel = UIManager::Instance()->ShowUIForm<ConfirmPanel>();
    if (panel) panel->Fill(std::move(question));
    return panel;
}

void ConfirmPanel::Fill(Question question) {
    // A no that only closes the dialog may come at any time.
    if (question.mustBeRead) (question.onCancel ? AllAnswers() : Confirmation()).Begin();
    auto text = [](const std::string& key) { return L10NManager::GetCurrentL10NContentByKey(key); };
    SetTitle(text(question.title))
        .SetContent(text(question.content))
        .SetConfirmButtonText(text(question.confirm))
        .SetCancelButtonText(text(question.cancel))
        .SetConfirmCallBack(std::move(question.onConfirm))
        .SetCancelCallBack(std::move(question.onCancel))
        .SetHideCallback(std::move(question.onHidden), false)
        .SetIsConfirm(!question.isNotice);
}

// --- What it says

ConfirmPanel& ConfirmPanel::SetTitle(const std::string& title) {
    titleLabel->SetText(title);
    titleLabel->object->Parent()->SetActive(!title.empty());   // with the line below it
    return *this;
}

ConfirmPanel& ConfirmPanel::SetContent(const std::string& content) {
    contentLabel->SetText(content);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetConfirmButtonText(const std::string& text) {
    confirmButton->SetCaptionText(text);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetCancelButtonText(const std::string& text) {
    cancelButton->SetCaptionText(text);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetConfirmCallBack(std::function<void()> callback) {
    confirmCallback = std::move(callback);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetCancelCallBack(std::function<void()> callback) {
    cancelCallback = std::move(callback);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetHideCallback(std::function<void()> callback,
                                            bool isOnlyTriggerWhenConfirmButtonClicked) {
    hideCallback = std::move(callback);
    onlyTriggerWhenConfirmed = isOnlyTriggerWhenConfirmButtonClicked;
    return *this;
}

ConfirmPanel& ConfirmPanel::SetIsConfirm(bool isConfirm) {
    cancelButton->object->SetActive(isConfirm);
    return *this;
}

ConfirmPanel& ConfirmPanel::SetShowIconAndCount(int count) {
    icon->object->SetActive(true);
    countLabel->object->SetActive(true);
    countLabel->SetText(Format("x{0}", count));
    return *this;
}

// --- Showing and hiding

void ConfirmPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    uiType.UIForm_LucencyType = UIFormLucenyType::Translucence;
    willHideTouchController = true;
    confirmButton->onClick.Add(this, &ConfirmPanel::OnConfirmButtonClicked);
    cancelButton->onClick.Add(this, &ConfirmPanel::OnCancelButtonClicked);
}

void ConfirmPanel::OnShow() {
    closesWhenShown = false;
    shownInFrame = Time::Frame();
    BaseUIForm::OnShow();
    icon->object->SetActive(false);
    countLabel->object->SetActive(false);
    SelectableFrame::Clear();
    confirmClicked = false;
    onlyTriggerWhenConfirmed = false;
    SetIsConfirm(true);
    AllAnswers().End();
    Confirmation().End();
    isPlayerInputReady = PlayerInputManager::IsReady();
    if (isPlayerInputReady) PlayerInputManager::SetPlayerActionEnabled(false);
}

// Forms don't close while they appear, so an early answer is kept until then.
void ConfirmPanel::CloseWhenShown() {
    closesWhenShown = IsShow() && IsPlayingAnimation();
    if (!closesWhenShown) Close();
}

void ConfirmPanel::OnShowAnimationEnd() {
    BaseUIForm::OnShowAnimationEnd();
    if (closesWhenShown) Close();
}

void ConfirmPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    if (isPlayerInputReady) PlayerInputManager::SetPlayerActionEnabled(true);
    if (!onlyTriggerWhenConfirmed || confirmClicked) RunOnce(hideCallback);
}

// --- Answers

ReadingTime& ConfirmPanel::AllAnswers() const { return ReadingTime::Of(*confirmButton->object->Parent()); }
ReadingTime& ConfirmPanel::Confirmation() const { return ReadingTime::Of(*confirmButton->object); }

void ConfirmPanel::OnConfirmButtonClicked() {
    if (closesWhenShown || !IsShow()) return;   // it has been answered
    confirmClicked = true;
    RunOnce(confirmCallback);
    CloseWhenShown();
}

void ConfirmPanel::OnCancelButtonClicked() {
    if (closesWhenShown || !IsShow()) return;
    RunOnce(cancelCallback);
    CloseWhenShown();
}

void ConfirmPanel::OnSubmit() { confirmButton->Click(); }

void ConfirmPanel::OnCancel() {
    cancelButton->Click();
    BaseUIForm::OnCancel();
}

// Also while another form has the focus. The press that opened the dialog doesn't answer it.
void ConfirmPanel::OnUpdate() {
    if (AllAnswers().Lasts() || !isPlayerInputReady || shownInFrame == Time::Frame()) return;
    // Both at once is no yes.
    if (PlayerInputManager::GetButtonDown(InputConsts::ExtraCancel)) return OnCancel();
    if (PlayerInputManager::GetButtonDown(InputConsts::ExtraConfirm)) OnSubmit();
}
