#include "ui/hud/PlayerFloatingTextContainer.h"

#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(PlayerFloatingTextContainer) {}

// Beside the audience's requests, which lie over all floating texts.
static Vec2 ClearOfRequests(const Rect& column, Vec2 place) {
    Ref<Rect> screen = column.Above();
    Ref<AudienceMissionPanel> requests = UIManager::Instance()->IsPanelShow<AudienceMissionPanel>()
                                             ? UIManager::Instance()->GetUIForm<AudienceMissionPanel>()
                                             : nullptr;
    if (!requests) return place;
    float widest = 0;
    for (const Ref<FloatingText>& text : column.object->GetAllBelow<FloatingText>())
        widest = std::max(widest, text->label->GetRect().Size().x);
    const float top = place.y + column.Size().y;
    for (const Ref<AudienceMissionItem>& item : {requests->normalMissionItem, requests->timedMissionItem}) {
        if (!item->object->IsActiveInHierarchy()) continue;
        const Box card = item->Get<Rect>()->BoxIn(*screen);
        if (place.y < card.high.y && top > card.low.y) place.x = std::max(place.x, card.high.x + widest / 2);
    }
    return place;
}

void PlayerFloatingTextContainer::OnStep() {
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    bool isEmpty = object->ChildCount() == 0;
    if (isEmpty || !PlayerManager::instance || (scene && scene->sceneType == SceneType::HomeScene)) return;
    Ref<SceneObject> player = PlayerManager::instance->PlayerObject();
    Ref<Rect> rect = Get<Rect>();
    if (!player || !rect->Above()) return;
    const Vec2 place = rect->Above()->FromScreen(FloatingTextCreater::ScreenPoint(player->Position()));
    rect->SetAnchoredPosition(ClearOfRequests(*rect, place));
}
