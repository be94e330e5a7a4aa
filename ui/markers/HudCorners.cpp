#include "ui/markers/HudCorners.h"

#include "engine/ui/Rect.h"
#include "engine/ui/text/Label.h"
#include "ui/hud/HintMessagePanel.h"

#include <algorithm>

// With the note below the requests while there is one.
static Vec2 SizeOfStatus(const Rect& screen) {
    constexpr Vec2 Usual{670, 580};
    constexpr float HalfMarker = 90;
    Ref<Label> note = HintMessagePanel::Instance()->GetFixedLabel(FixedLabelType::LeftCenter);
    if (!note->object->IsActive()) return Usual;
    const Box box = note->GetRect().BoxIn(screen), all = screen.LocalBox();
    const float right = box.low.x + std::min(note->TextWidth(), box.Size().x);
    return glm::max(Usual, Vec2(right - all.low.x, all.high.y - box.low.y) + HalfMarker);
}

Vec2 HudCorners::Beside(const Vec2& place, const Rect& screen) {
    constexpr Vec2 Menu{245, 260};
    const Box box = screen.LocalBox();
    const bool isLeft = place.x < (box.low.x + box.high.x) / 2;
    const Vec2 size = isLeft ? SizeOfStatus(screen) : Menu;
    const float fromSide = isLeft ? place.x - box.low.x : box.high.x - place.x;
    const Vec2 inside = 1.0f - Vec2(fromSide, box.high.y - place.y) / size;
    if (inside.x <= 0 || inside.y <= 0) return place;
    if (inside.x >= inside.y) return place - Vec2(0, inside.y * size.y);
    return place + Vec2(inside.x * (isLeft ? size.x : -size.x), 0);
}
