#include "ui/hud/FollowPlayerUI.h"

#include "engine/ui/Rect.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(FollowPlayerUI) { Field("player", &FollowPlayerUI::player); }

void FollowPlayerUI::OnLateUpdate() {
    if (player) Get<Rect>()->SetScreenPosition(FloatingTextCreater::ScreenPoint(player->Position()));
}
