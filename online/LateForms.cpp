#include "online/LateForms.h"

#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"

bool LateForms::MayOpen() {
    return !SceneSwitchManager::IsLoadingScene() && !SceneStartSetting::IsInBattle();
}
