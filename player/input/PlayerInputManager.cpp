#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(PlayerInputManager) {}

bool PlayerInputManager::IsReady() { return true; }
bool PlayerInputManager::UseGamepad() { return false; }
bool PlayerInputManager::PlayerActionEnabled() { return true; }
void PlayerInputManager::SetPlayerActionEnabled(bool) {}
bool PlayerInputManager::UIActionEnabled() { return true; }
void PlayerInputManager::SetUIActionEnabled(bool) {}
bool PlayerInputManager::AnyKey() { return false; }
bool PlayerInputManager::AnyKeyDown() { return false; }
bool PlayerInputManager::AnyKeyUp() { return false; }
bool PlayerInputManager::GetButtonDown(int actionID, Input::Pole pole) { return Input::WentDown(actionID, pole); }
bool PlayerInputManager::GetButtonUp(int actionID, Input::Pole pole) { return Input::WentUp(actionID, pole); }
bool PlayerInputManager::GetButton(int actionID, Input::Pole pole) { return Input::IsHeld(actionID, pole); }
bool PlayerInputManager::GetButtonRepeating(int actionID, Input::Pole pole) { return Input::Repeats(actionID, pole); }
float PlayerInputManager::GetAxis(int actionID) { return Input::Axis(actionID); }
Vec2 PlayerInputManager::GetAxis2D(int x, int y) { return Input::Axes(x, y); }
Vec2 PlayerInputManager::GetNormalizedAxis2D(int x, int y) { return Input::Axes(x, y); }
bool PlayerInputManager::IsABRevert() { return true; }
void PlayerInputManager::SetIsABRevert(bool) {}
void PlayerInputManager::SetVibration(float, float, float, int) {}
void PlayerInputManager::StopVibration() {}
