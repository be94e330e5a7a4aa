#include "online/LateForms.h"

#include "battle/rest/characters/Npc_PlayerOperateItemBase.h"
#include "core/startup/SceneStartSetting.h"
#include "core/startup/SceneSwitchManager.h"

bool LateForms::MayOpen() {
    return !SceneSwitchManager::IsLoadingScene() && !SceneStartSetting::IsInBattle() &&
           !Npc_PlayerOperateItemBase::IsAnyInUse();
}
