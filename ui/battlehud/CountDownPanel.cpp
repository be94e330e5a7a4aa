#include "ui/battlehud/CountDownPanel.h"

#include "engine/ui/text/Label.h"

REGISTER_COMPONENT(CountDownPanel) { Field("countDownText", &CountDownPanel::countDownText); }

void CountDownPanel::OnAwake() { willHideTouchController = true; }

CountDownPanel& CountDownPanel::SetCountDown(int countdown) {
    countDown = countdown;
    return *this;
}

CountDownPanel& CountDownPanel::SetEndAction(std::function<void()> action) {
    endAction = std::move(action);
    return *this;
}

void CountDownPanel::OnShow() {
    BaseUIForm::OnShow();
    StartRoutine(Count());
}

Routine CountDownPanel::Count() {
    co_await NextFrame();
    while (countDown > 0) {
        if (countDownText) countDownText->SetText(std::to_string(countDown));
        --countDown;
        co_await RealSeconds(1);   // the menu may have opened in the frame of the last blow
    }
    Close();
}

void CountDownPanel::OnHideAnimationEnd() {
    BaseUIForm::OnHideAnimationEnd();
    if (endAction) endAction();
}
