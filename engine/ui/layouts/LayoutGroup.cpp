/*
 * Gathers the children that take part in a layout and turns places counted from the upper left
 * corner into local positions, which count upward from the pivot of the surrounding rectangle.
 */
#include "engine/ui/layouts/LayoutGroup.h"

#include "engine/ui/Rect.h"
#include "engine/ui/drawing/Alignment.h"

REGISTER_COMPONENT(LayoutGroup) {
    Field("padding", &LayoutGroup::padding);
    Field("fit", &LayoutGroup::fit);
    Field("align", &LayoutGroup::align);
}

void LayoutGroup::RebuildNow() {
    if (Ref<Rect> rect = Get<Rect>()) Arrange(*rect);
}

std::vector<Rect*> LayoutGroup::Items() const {
    std::vector<Rect*> items;
    for (const SceneObject* child : object->ChildList()) {
        Rect* rect = child->IsActive() && !child->IsDestroyed() ? child->Get<Rect>().Get() : nullptr;
        if (rect && !rect->outsideLayout) items.push_back(rect);
    }
    return items;
}

Vec2 LayoutGroup::Alignment() const { return ReadAlignment(align); }

void LayoutGroup::Put(Rect& item, const Rect& rect, const Vec2& corner) {
    Vec2 size = item.Size(), around = rect.Size();
    // Flips y to the item's lower edge: in a rectangle 200 high, an item 50 high at corner.y 10
    // gets low.y 140.
    Vec2 low{corner.x, around.y - corner.y - size.y};
    item.object->SetLocalPosition(
        {low + item.Pivot() * size - rect.Pivot() * around, item.object->LocalPosition().z});
    item.Refresh();
}
