#include "core/scene/BackToHomeOption.h"

#include "core/startup/SceneSwitchManager.h"
#include "engine/ui/controls/Button.h"
#include "social/KorvaleSystem.h"
#include "ui/panels/SystemOptions.h"

REGISTER_COMPONENT(BackToHomeOption) { Field("cancelButton", &BackToHomeOption::cancelButton); }

void BackToHomeOption::OnCreate() {
    ConfirmOption::OnCreate();
    cancelButton->onClick.Add(this, &BackToHomeOption::Stay);
}

void BackToHomeOption::Confirm() { SceneSwitchManager::LoadScene(SceneType::HomeScene); }

void BackToHomeOption::Stay() {
    object->GetAbove<SystemOptions>()->SetShowTab(false);   // an open page holds the app
    KorvaleSystem::Close();
}
