#include "ui/battlehud/QtePanel.h"

#include "player/input/TouchControllerManager.h"

REGISTER_COMPONENT(QtePanel) {}

static void ShowAimButton(bool show) {
    using Controls = TouchControllerManager;
    if (!Controls::instance) return;
    Controls::instance->ShowButton(Controls::ButtonType::TpsButton, show, Controls::ButtonSpriteType::None, false);
}

void QtePanel::OnShow() {
    BaseUIForm::OnShow();
    ShowAimButton(true);
}

void QtePanel::OnHide() {
    BaseUIForm::OnHide();
    ShowAimButton(false);
}

void QtePanel::UpdateQteTimeBar(float f) {
    if (TouchControllerManager::instance) TouchControllerManager::instance->SetQteTimeBar(f);
}
