#include "player/input/TouchControllerManager.h"

REGISTER_COMPONENT(TouchControllerManager) {}

void TouchControllerManager::ShowTouchController(bool, bool) {}
void TouchControllerManager::ResetAllButtons(SceneType) {}
