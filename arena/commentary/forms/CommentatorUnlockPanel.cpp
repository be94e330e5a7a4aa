#include "arena/commentary/forms/CommentatorUnlockPanel.h"

#include "arena/CommentatorManager.h"
#include "core/config/AudioEventDefine.h"
#include "engine/input/Keys.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "engine/ui/UI.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/text/Label.h"
#include "frontend/ConfirmWatchAdPanel.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(CommentatorUnlockPanel) {
    Field("digits", &CommentatorUnlockPanel::m_TextList);
    Field("digitButtons", &CommentatorUnlockPanel::m_DigitButtonList);
    Field("deleteButton", &CommentatorUnlockPanel::m_DeleteButton);
    Field("closeButton", &CommentatorUnlockPanel::m_CloseButton);
    Field("watchAdButton", &CommentatorUnlockPanel::m_WatchAdButton);
}

void CommentatorUnlockPanel::OnAwake() {
    uiType.UIForms_Type = UIFormType::PopUp;
    int digit = 0;
    for (const Ref<Button>& button : m_DigitButtonList)
        button->onClick.Add(this, [this, own = digit++] { AddDigit(own); });
    m_DeleteButton->onClick.Add(this, &CommentatorUnlockPanel::DeleteDigit);
    m_CloseButton->onClick.Add(this, &CommentatorUnlockPanel::Close);
    m_WatchAdButton->onClick.Add(this, &CommentatorUnlockPanel::OfferVideo);
    Input::ControllerChanged.Add(this, [this](Input::Controller) {
        if (HasFocus() && PlayerInputManager::UseGamepad()) UI::Select(firstSelectObject);
    });
}

void CommentatorUnlockPanel::OnShow() {
    BaseUIForm::OnShow();
    isInDeleteTween = false;
    SetEntered("");
    RefreshWatchAdButton();
}

void CommentatorUnlockPanel::OnUpdate() {
    BaseUIForm::OnUpdate();
    if (!HasFocus()) return;
    // Both rows of keys go from 1 to 9, and then 0.
    for (Input::Key one : {Input::Key::Keypad1, Input::Key::Digit1}) {
        for (int place = 0; place < 10; ++place) {
            if (Input::WentDown(static_cast<Input::Key>(static_cast<int>(one) + place)))
                AddDigit((place + 1) % 10);
        }
    }
    if (Input::WentDown(Input::Key::Backspace)) DeleteDigit();
}

void CommentatorUnlockPanel::AddDigit(int digit) {
    if (isInDeleteTween) return;
    SetEntered(entered + std::to_string(digit));
    if (entered.size() == m_TextList.size()) StartRoutine(Judge());
}

void CommentatorUnlockPanel::DeleteDigit() {
    if (!entered.empty()) SetEntered(entered.substr(0, entered.size() - 1));
}

void CommentatorUnlockPanel::SetEntered(std::string digits) {
    entered = std::move(digits);
    for (size_t i = 0; i < m_TextList.size(); ++i)
        m_TextList[i]->SetText(i < entered.size() ? entered.substr(i, 1) : "");
}

Routine CommentatorUnlockPanel::Judge() {
    isInDeleteTween = true;
    if (!CommentatorManager::UnlockCommentatorByCode(entered)) {
        Sound::Post(AudioEventDefine::ERROR, object);
        for (const Ref<Label>& digit : m_TextList) Tween::ShakePosition(digit->object, 0.08f).RealTime();
    }
    co_await RealSeconds(0.1);
    SetEntered("");
    RefreshWatchAdButton();
    isInDeleteTween = false;
}

void CommentatorUnlockPanel::RefreshWatchAdButton() {
    m_WatchAdButton->object->SetActive(CommentatorManager::CheckHasLockedCommentator());
}

void CommentatorUnlockPanel::OfferVideo() {
    auto reward = [self = Ref(this)] {
        CommentatorManager::UnlockRamdomCommentator();
        Service<Analytics>().Send("UnlockCommentator");
        if (self) self->RefreshWatchAdButton();
    };
    ConfirmWatchAdPanel::Offer(AdVideoType::UnlockCommentator, reward,
                               {.content = "ConfirmPanel.WatchAd.UnlockCommentator.Desc"});
}
