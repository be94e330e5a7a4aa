#include "player/PlayerManager.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Scenes.h"

REGISTER_COMPONENT(PlayerManager) { Order(-50); }

void PlayerManager::OnCreate() { instance = this; }

Ref<UnitBase> PlayerManager::PlayerUnit() {
    if (playerUnit) return playerUnit;
    Ref<SceneObject> player = Scenes::FindByTag(TagLayerConfig::PlayerTag);
    if (player) playerUnit = player->Get<UnitBase>();
    return playerUnit;
}

void PlayerManager::TriggerPlayerEvent(PlayerEventType eventType, const std::any& paramA, const std::any& paramB) {
    if (instance) instance->PlayerEvent(eventType, paramA, paramB);
}
