#include "ui/selection/ScrollRectElementLocator.h"

#include "core/util/CommonUtil.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layouts/GridLayout.h"
#include "engine/ui/layouts/LineLayout.h"

REGISTER_COMPONENT(ScrollRectElementLocator) {
    Operation("LocateElement", &ScrollRectElementLocator::LocateElement);
    Operation("LocateToTop", &ScrollRectElementLocator::LocateToTop);
    Operation("LocateToEnd", &ScrollRectElementLocator::LocateToEnd);
}

static Vec2 SpacingOf(const SceneObject& content) {
    if (Ref<GridLayout> grid = content.Get<GridLayout>()) return grid->spacing;
    if (Ref<ColumnLayout> column = content.Get<ColumnLayout>()) return {0, column->spacing};
    if (Ref<RowLayout> row = content.Get<RowLayout>()) return {row->spacing, 0};
    return {0, 0};
}

void ScrollRectElementLocator::LocateElement(Ref<SceneObject> element, bool forceLocate, float exSpace) {
    if (!element) return;
    Get<ScrollView>()->StopMovement();
    CommonUtil::DelayFrameDoAction(0, [=, self = Ref(this)] {
        Ref<Rect> rect = self && element ? element->Get<Rect>() : nullptr;
        if (rect) self->Locate(*rect, forceLocate, exSpace);
    });
}

void ScrollRectElementLocator::Locate(const Rect& element, bool forceLocate, float exSpace) {
    Ref<ScrollView> list = Get<ScrollView>();
    Vec2 room = SpacingOf(*list->Content().object) + exSpace;
    Box view = list->Viewport().LocalBox(), place = element.BoxIn(list->Viewport());
    place = {place.low - room, place.high + room};
    Vec2 way{0};
    for (int axis : {0, 1}) {
        if (axis == 0 ? !list->horizontal : !list->vertical) continue;
        bool isInSight = place.low[axis] >= view.low[axis] && place.high[axis] <= view.high[axis];
        if (isInSight && !forceLocate) continue;
        bool isLow = place.low[axis] + place.high[axis] < view.low[axis] + view.high[axis];
        way[axis] = isLow ? view.low[axis] - place.low[axis] : view.high[axis] - place.high[axis];
    }
    list->SetContentPosition(list->ContentPosition() + way);
    list->SetNormalizedPosition(glm::clamp(list->NormalizedPosition(), 0.0f, 1.0f));
}

void ScrollRectElementLocator::LocateTo(float vertical) {
    Ref<ScrollView> list = Get<ScrollView>();
    list->StopMovement();
    list->SetNormalizedPosition({list->NormalizedPosition().x, vertical});
}
