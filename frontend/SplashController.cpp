/*
 * Loads the settings, then sets up the splash scene with the logo shown and the health advice
 * hidden.
 */
#include "frontend/SplashController.h"

#include "core/config/SettingManager.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/CanvasGroup.h"

REGISTER_COMPONENT(SplashController) {
    Field("healthGamePanel", &SplashController::healthGamePanel);
    Field("publisherLogo", &SplashController::publisherLogo);
    Field("clipSound", &SplashController::clipSound);
}

void SplashController::OnStart() {
    // Must come before GetSettings, which supplies the volume below. A BGM of 80 becomes 0.8.
    SettingManager::Init();
    int music = SettingManager::GetSettings().BGM;
    if (clipSound) clipSound->SetVolume(static_cast<float>(music) * 0.01f);
    if (healthGamePanel) healthGamePanel->object->SetActive(false);
    if (publisherLogo) publisherLogo->SetActive(true);
}
