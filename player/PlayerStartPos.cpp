#include "player/PlayerStartPos.h"

#include "player/PlayerManager.h"

REGISTER_COMPONENT(PlayerStartPos) {}

static Ref<SceneObject> Player() {
    return PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
}

void PlayerStartPos::SetPlayerStartPos() {
    constexpr float highest = 4, ground = 0.2f;   // who stands on the furniture comes back beside it
    Ref<SceneObject> player = Player();
    if (!player) return;
    playerStartPos = player->Position();
    if (playerStartPos.y >= highest) playerStartPos.y = ground;
    playerStartRot = player->Rotation();
    needSetPlayerPos = true;
}

void PlayerStartPos::OnStart() {
    Ref<SceneObject> player = Player();
    if (!needSetPlayerPos || !player) return;
    player->SetPosition(playerStartPos);
    // The unit also remembers which way it faces.
    if (Ref<UnitBase> unit = PlayerManager::instance->PlayerUnit())
        unit->FaceEulerAngle(ToEuler(playerStartRot));
    needSetPlayerPos = false;
}
