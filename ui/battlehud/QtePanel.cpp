#include "ui/battlehud/QtePanel.h"

#include "player/input/TouchControllerManager.h"

REGISTER_COMPONENT(QtePanel) {}

static void ShowAimButton(bool show) {
    using Controls = TouchControllerManager;
    if (!Controls::instance) return;
    auto noMove = Controls::ButtonSpriteType::None;
    Controls::instance->ShowButton(Controls::ButtonType::TpsButton, show, noMove, false);
}

void QtePanel::OnShow() {
    BaseUIForm::OnShow();
    ShowAimButton(true);
}

void QtePanel::OnHide() {
    BaseUIForm::OnHide();
    ShowAimButton(false);
    UpdateQteTimeBar(0);   // the ring belongs to the controls, which stay
}

void QtePanel::UpdateQteTimeBar(float f) {
    if (TouchControllerManager::instance) TouchControllerManager::instance->SetQteTimeBar(f);
}
