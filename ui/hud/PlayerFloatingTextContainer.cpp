#include "ui/hud/PlayerFloatingTextContainer.h"

#include "core/startup/SceneStartSetting.h"
#include "engine/ui/Rect.h"
#include "player/PlayerManager.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(PlayerFloatingTextContainer) {}

void PlayerFloatingTextContainer::OnStep() {
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    bool isEmpty = object->ChildCount() == 0;
    if (isEmpty || !PlayerManager::instance || (scene && scene->sceneType == SceneType::HomeScene)) return;
    Ref<SceneObject> player = PlayerManager::instance->PlayerObject();
    Ref<Rect> rect = Get<Rect>();
    if (!player || !rect->Above()) return;
    rect->SetAnchoredPosition(
        rect->Above()->FromScreen(FloatingTextCreater::ScreenPoint(player->Position())));
}
