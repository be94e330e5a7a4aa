#include "core/startup/FirstScene.h"

#include "engine/Scenes.h"

REGISTER_COMPONENT(FirstScene) { Field("next", &FirstScene::next); }

void FirstScene::OnStart() { Scenes::Load(next); }
