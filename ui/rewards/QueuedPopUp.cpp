#include "ui/rewards/QueuedPopUp.h"

#include "core/util/CommonUtil.h"
#include "player/input/PlayerInputManager.h"
#include "ui/framework/UIManager.h"
#include "ui/selection/SelectableFrame.h"

void QueuedPopUp::OnAwake() { uiType.UIForms_Type = UIFormType::PopUp; }

void QueuedPopUp::Add(int id) {
    Waiting().push_back(id);
    if (!isRunning) UIManager::Instance()->ShowUIForm(GetType().Name());
}

void QueuedPopUp::OnShow() {
    BaseUIForm::OnShow();
    SelectableFrame::Clear();   // nothing in it can be chosen
    shownAt = Time::Now();
    if (!isRunning) hadInput = PlayerInputManager::PlayerActionEnabled();
    isRunning = true;
    if (Waiting().empty()) return;
    int id = Waiting().front();
    Waiting().pop_front();   // also when the scene ends before the form has closed
    Present(id);
}

// Any button will do, but none that was still being pressed for something else.
void QueuedPopUp::OnUpdate() {
    constexpr double MinimumTime = 1;
    if (!IsShow()) return;
    // Whatever has held the player when it came may let him go meanwhile.
    hadInput |= PlayerInputManager::PlayerActionEnabled();
    PlayerInputManager::SetPlayerActionEnabled(false);
    if (Time::Now() > shownAt + MinimumTime && PlayerInputManager::AnyKeyDown()) Close();
}

void QueuedPopUp::OnHideAnimationEnd() {
    constexpr float Pause = 0.3f;
    BaseUIForm::OnHideAnimationEnd();
    if (!Waiting().empty()) {
        auto showNext = [name = GetType().Name()] { UIManager::Instance()->ShowUIForm(name); };
        CommonUtil::DelaySecondDoAction(Pause, showNext, false);
        return;
    }
    isRunning = false;
    PlayerInputManager::SetPlayerActionEnabled(hadInput || PlayerInputManager::PlayerActionEnabled());
    OnQueueEnded();
}
