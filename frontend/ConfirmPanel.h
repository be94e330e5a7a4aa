#pragma once

#include "ui/framework/BaseUIForm.h"

#include <functional>
#include <string>

class Button;
class Image;
class Label;
class ReadingTime;

// What a dialog asks, and what follows from the answer. Texts are keys of the localisation.
struct Question {
    std::string title = {};   // may be empty
    std::string content = {};
    std::function<void()> onConfirm = {}, onCancel = {};
    std::function<void()> onHidden = {};                              // whatever the answer was
    std::string confirm = "Forms.Confirm", cancel = "Forms.Cancel";   // on the buttons
    bool isNotice = false;                                            // without a choice
    // An answer counts only after a moment without a press: for what can't be undone, and for what comes up in the
    // middle of a fight, where the same buttons mean something else.
    bool mustBeRead = false;
};

// The dialog that asks yes or no.
//
//     ConfirmPanel::Ask({.title = "Shop.Buy.Title", .content = "Shop.Buy.Text", .onConfirm = Buy});
//
// Whoever shows it in another way has to set every text and callback: what has not run stays for the next
// one who shows it. The setters return the dialog, so that a call reads as one sentence.
class ConfirmPanel : public BaseUIForm {
public:
    Ref<Label> titleLabel, contentLabel, countLabel;
    Ref<Button> confirmButton, cancelButton;
    Ref<Image> icon;

    static Ref<ConfirmPanel> Ask(Question question);   // none when the dialog can't be loaded

    ConfirmPanel& SetTitle(const std::string& title);
    ConfirmPanel& SetContent(const std::string& content);
    ConfirmPanel& SetConfirmButtonText(const std::string& text);
    ConfirmPanel& SetCancelButtonText(const std::string& text);
    ConfirmPanel& SetConfirmCallBack(std::function<void()> callback);
    ConfirmPanel& SetCancelCallBack(std::function<void()> callback);
    ConfirmPanel& SetHideCallback(std::function<void()> callback, bool isOnlyTriggerWhenConfirmButtonClicked);
    ConfirmPanel& SetIsConfirm(bool isConfirm);   // false: a notice with one button
    ConfirmPanel& SetShowIconAndCount(int count);

    bool IsConfirmButtonClicked() const { return confirmClicked; }   // in this showing

    void OnAwake() override;
    void OnShow() override;
    void OnShowAnimationEnd() override;
    void OnHideAnimationEnd() override;
    void OnSubmit() override;
    void OnCancel() override;
    void OnUpdate() override;
    virtual void OnConfirmButtonClicked();

protected:
    void Fill(Question question);
    void OnCancelButtonClicked();

private:
    ReadingTime& AllAnswers() const;
    ReadingTime& Confirmation() const;
    void CloseWhenShown();

    std::function<void()> confirmCallback, cancelCallback, hideCallback;
    bool onlyTriggerWhenConfirmed = false;
    bool confirmClicked = false;
    bool isPlayerInputReady = false;
    bool closesWhenShown = false;   // answered before it had quite appeared
    long shownInFrame = -1;
};
