#include "frontend/AntiGameStuckPanel.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/ui/controls/Button.h"

REGISTER_COMPONENT(AntiGameStuckPanel) {
    Field("confirmButton", &AntiGameStuckPanel::confirmButton);
    Field("cancelButton", &AntiGameStuckPanel::cancelButton);
}

void AntiGameStuckPanel::OnCreate() {
    confirmButton->onClick.Add(this, &AntiGameStuckPanel::OnAntiGameStuckButtonClick);
    cancelButton->onClick.Add(this, [this] { object->SetActive(false); });
}

void AntiGameStuckPanel::OnAntiGameStuckButtonClick() {
    GameSaveDataManager::Instance().SaveAndLeave(SceneType::RestScene);
}

// Closed together with the menu that it lies in.
void AntiGameStuckPanel::OnDisable() { object->SetActive(false); }
