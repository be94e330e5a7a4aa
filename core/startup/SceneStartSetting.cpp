#include "core/startup/SceneStartSetting.h"

REGISTER_COMPONENT(SceneStartSetting) {}

bool SceneStartSetting::IsBattleScene() const { return false; }
bool SceneStartSetting::IsNoviceScene() { return false; }
