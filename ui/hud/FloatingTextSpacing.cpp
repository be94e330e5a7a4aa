#include "core/startup/SceneStartSetting.h"
#include "engine/ui/Rect.h"
#include "engine/ui/drawing/Digits.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerManager.h"
#include "ui/hud/FloatingTextCreater.h"

#include <algorithm>

namespace {

// On the pool of the floating texts: none covers another. The newest goes its own way, and those before it make room
// upward. In fights they rise beside the player, not over him.
class FloatingTextSpacing : public Component {
public:
    void OnLateUpdate() override;

private:
    struct Place {
        Vec2 middle{0}, size{0};
    };
    static Place PlaceOf(const FloatingText& text);
    Place PlaceOfPlayer() const;
};
REGISTER_COMPONENT(FloatingTextSpacing) {}

FloatingTextSpacing::Place FloatingTextSpacing::PlaceOf(const FloatingText& text) {
    const float scale = text.object->LocalScale().x;
    Vec2 size = text.label->GetRect().Size();
    if (text.digits && text.digits->object->IsActive()) {
        size = {size.x + text.digits->Width(), std::max(size.y, text.digits->height)};
    }
    return {text.Get<Rect>()->AnchoredPosition() + text.container->AnchoredPosition() * scale, size * scale};
}

FloatingTextSpacing::Place FloatingTextSpacing::PlaceOfPlayer() const {
    constexpr Vec3 Head{0, 2, 0};
    Ref<SceneObject> player = PlayerManager::instance ? PlayerManager::instance->PlayerObject() : nullptr;
    Ref<SceneStartSetting> scene = SceneStartSetting::instance;
    if (!player || (scene && scene->sceneType == SceneType::RestScene)) return {};
    Ref<Rect> rect = Get<Rect>();
    const Vec2 feet = rect->FromScreen(FloatingTextCreater::ScreenPoint(player->Position()));
    const Vec2 head = rect->FromScreen(FloatingTextCreater::ScreenPoint(player->Position() + Head));
    const float height = std::abs(head.y - feet.y);
    return {(feet + head) / 2.0f, {height, height}};
}

void FloatingTextSpacing::OnLateUpdate() {
    std::vector<Place> taken;
    const Place player = PlaceOfPlayer();
    for (int i = object->ChildCount() - 1; i >= 0; --i) {
        Ref<FloatingText> text = object->Child(i)->Get<FloatingText>();
        if (!text || !text->IsRunning()) continue;
        Place place = PlaceOf(*text);
        const Vec2 before = place.middle;
        const float side = before.x - player.middle.x, beside = (place.size.x + player.size.x) / 2;
        if (std::abs(side) < beside && std::abs(before.y - player.middle.y) < player.size.y * 2) {
            place.middle.x = player.middle.x + (side < 0 ? -beside : beside);
        }
        // From the lowest to the highest, so that one way up is enough.
        std::ranges::sort(taken, {}, [](const Place& other) { return other.middle.y; });
        for (const Place& other : taken) {
            const Vec2 room = (place.size + other.size) / 2.0f, apart = glm::abs(place.middle - other.middle);
            if (apart.x < room.x && apart.y < room.y) place.middle.y = other.middle.y + room.y;
        }
        Ref<Rect> rect = text->Get<Rect>();
        if (place.middle != before)
            rect->SetAnchoredPosition(rect->AnchoredPosition() + place.middle - before);
        taken.push_back(place);
    }
}

}   // namespace
