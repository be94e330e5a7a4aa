#include "battle/rest/characters/TavrekKeyEvent.h"

#include "engine/sound/Sound.h"
#include "player/camera/CameraController.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(TavrekKeyEvent) { Operation("KeyEvent_WrenchHit", &TavrekKeyEvent::KeyEvent_WrenchHit); }

void TavrekKeyEvent::KeyEvent_WrenchHit() {
    Sound::Post("Play_Hit_Sword_hit_metal", object);
    PlayerInputManager::SetVibration(0.4f, 0.1f, 0.08f);
    if (CameraController::instance) CameraController::instance->DoShake(1, 0.1f);
}
