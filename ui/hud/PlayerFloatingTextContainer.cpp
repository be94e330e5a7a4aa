#include "ui/hud/PlayerFloatingTextContainer.h"

#include "arena/requests/hud/AudienceMissionItem.h"
#include "arena/requests/hud/AudienceMissionPanel.h"
#include "core/startup/SceneStartSetting.h"
#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "ui/battlehud/BossStatusPanel.h"
#include "ui/framework/UIManager.h"
#include "ui/hud/FloatingTextCreater.h"

REGISTER_COMPONENT(PlayerFloatingTextContainer) {}

// Below the bosses' bars, beside the audience's requests, which lie over all floating texts, and on the screen.
static Vec2 WhereItCanBeRead(const Rect& column, Vec2 place) {
    const Rect& screen = *column.Above();
    float widest = 0, lift = 0;   // the texts float above their rows
    for (const Ref<FloatingText>& text : column.object->GetAllBelow<FloatingText>()) {
        widest = std::max(widest, text->label->GetRect().Size().x);
        lift = std::max(lift, text->container->AnchoredPosition().y);
    }
    const float top = column.Size().y + lift;

    place.y = std::min(place.y, BossStatusPanel::Ceiling(screen) - top);

    float left = screen.LocalBox().low.x;
    Ref<UIManager> forms = UIManager::Instance();
    if (forms->IsPanelShow<AudienceMissionPanel>()) {
        Ref<AudienceMissionPanel> requests = forms->GetUIForm<AudienceMissionPanel>();
        for (const Ref<AudienceMissionItem>& item :
             {requests->normalMissionItem, requests->timedMissionItem}) {
            if (!item->object->IsActiveInHierarchy()) continue;
            const Box card = item->Get<Rect>()->BoxIn(screen);
            if (place.y < card.high.y && place.y + top > card.low.y) left = std::max(left, card.high.x);
        }
    }
    place.x = std::min(place.x, screen.LocalBox().high.x - widest / 2);
    place.x = std::max(place.x, left + widest / 2);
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
    rect->SetAnchoredPosition(WhereItCanBeRead(*rect, place));
}
