#include "player/PlayerManager.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Log.h"
#include "engine/Scenes.h"

REGISTER_COMPONENT(PlayerManager) { Order(-50); }

void PlayerManager::OnCreate() { instance = this; }

Ref<SceneObject> PlayerManager::PlayerObject() {
    if (playerObject) return playerObject;
    playerObject = Scenes::FindByTag(TagLayerConfig::PlayerTag);
    Log::Info(playerObject ? "玩家引用获取成功" : "玩家引用获取失败");
    return playerObject;
}

Ref<UnitBase> PlayerManager::PlayerUnit() {
    if (!playerUnit && PlayerObject()) playerUnit = playerObject->Get<UnitBase>();
    return playerUnit;
}

void PlayerManager::TriggerPlayerEvent(PlayerEventType eventType, const std::any& paramA,
                                       const std::any& paramB) {
    if (instance) instance->PlayerEvent(eventType, paramA, paramB);
}
