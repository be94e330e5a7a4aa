/*
 * Moves the content by its anchored position and measures everything in the viewport's
 * coordinates. Dragging, the wheel and Reveal shift the content directly. OnLateUpdate then
 * measures the speed of a drag, or after it glides back from beyond an end or lets the fling run
 * out. Excess is the shared correction: the wheel and Reveal apply it at once, a drag leaves it to
 * OnLateUpdate. The event and the bar follow at the end of that update.
 */
#include "engine/ui/controls/ScrollView.h"

#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(ScrollView) {
    Field("horizontal", &ScrollView::horizontal);
    Field("vertical", &ScrollView::vertical);
}

// Looked up on first use and kept; without such a child an empty one is made, so callers always
// get a rectangle.
Rect& ScrollView::Content() const {
    if (!content) {
        Ref<SceneObject> child = object->FindBelow("Content");
        if (!child) child = SceneObject::New("Content", object);
        content = child->GetOrAdd<Rect>();
    }
    return *content;
}

Vec2 ScrollView::Allowed(const Vec2& movement) const {
    return {horizontal ? movement.x : 0, vertical ? movement.y : 0};
}

void ScrollView::SetContentPosition(const Vec2& value) { Content().SetAnchoredPosition(value); }

// With a view from 0 to 100 and content from -300 to 100, 300 units are hidden and y is (0 + 300)
// / 300 = 1, the top. An axis that hides nothing gives left or top instead of dividing by zero.
Vec2 ScrollView::NormalizedPosition() const {
    Box view = Viewport().LocalBox(), inner = Content().BoxIn(Viewport());
    Vec2 hidden = inner.Size() - view.Size();
    return {hidden.x > 0.01f ? (view.low.x - inner.low.x) / hidden.x : 0,
            hidden.y > 0.01f ? (view.low.y - inner.low.y) / hidden.y : 1};
}

void ScrollView::SetNormalizedPosition(const Vec2& value) {
    Box view = Viewport().LocalBox(), inner = Content().BoxIn(Viewport());
    Vec2 hidden = glm::max(inner.Size() - view.Size(), Vec2(0));
    // Where the content's lower left corner has to lie: with 300 units hidden, 0.5 puts it 150
    // below the view's.
    Vec2 corner = view.low - value * hidden;
    if (hidden.y == 0) corner.y = view.high.y - inner.Size().y;   // short content rests at the top
    SetContentPosition(ContentPosition() + Allowed(corner - inner.low));
}

// In a view from 0 to 100, content from 30 to 430 leaves a gap of 30 at the low end and gives -30.
// Content longer than the view can't leave gaps at both ends.
Vec2 ScrollView::Excess() const {
    Box view = Viewport().LocalBox(), inner = Content().BoxIn(Viewport());
    Vec2 put{0};
    for (int axis = 0; axis < 2; ++axis) {
        float before = view.low[axis] - inner.low[axis], behind = view.high[axis] - inner.high[axis];
        bool isSmall = inner.Size()[axis] <= view.Size()[axis];
        // Short content rests at the start: at the left, and at the top.
        if (isSmall) {
            put[axis] = axis == 0 ? before : behind;
        } else {
            put[axis] = before < 0 ? before : behind > 0 ? behind : 0;
        }
    }
    return Allowed(put);
}

void ScrollView::Reveal(const Rect& element, float room) {
    StopMovement();
    Box view = Viewport().LocalBox(), box = element.BoxIn(Viewport()).Grown(room);
    Vec2 put{0};
    for (int axis = 0; axis < 2; ++axis) {
        if (box.low[axis] < view.low[axis]) put[axis] = view.low[axis] - box.low[axis];
        // Counts the shift just made for the low edge. If the element is larger than the view, the
        // high edge wins, so its top or right end shows.
        if (box.high[axis] + put[axis] > view.high[axis]) put[axis] = view.high[axis] - box.high[axis];
    }
    SetContentPosition(ContentPosition() + Allowed(put));
    // The room may have pushed the content beyond its end.
    SetContentPosition(ContentPosition() + Excess());
}

void ScrollView::RevealInAll(const Rect& element, float room) {
    // From the inside out, so each outer view measures the element where the inner ones have put
    // it.
    for (SceneObject* at = element.object->Parent(); at; at = at->Parent()) {
        if (Ref<ScrollView> view = at->Get<ScrollView>()) view->Reveal(element, room);
    }
}

void ScrollView::OnDragBegin(const PointerEvent&) {
    isDragged = true;
    StopMovement();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    Vec2 movement = Allowed(event.movement / Canvas::ScaleFactor());
    // Beyond its end the content follows ever more slowly.
    Vec2 excess = glm::abs(Excess());
    constexpr float softness = 160;
    // At 80 units beyond the end the content moves half as far as the finger, at 240 a quarter.
    for (int axis = 0; axis < 2; ++axis) movement[axis] *= softness / (softness + 2 * excess[axis]);
    SetContentPosition(ContentPosition() + movement);
}

void ScrollView::OnDragEnd(const PointerEvent&) { isDragged = false; }

void ScrollView::OnWheel(const PointerEvent& event) {
    constexpr float unitsANotch = 120;
    Vec2 turned = vertical ? Vec2(0, -event.wheel.y) : Vec2(event.wheel.y, 0);
    StopMovement();
    SetContentPosition(ContentPosition() + turned * unitsANotch);
    SetContentPosition(ContentPosition() + Excess());
}

void ScrollView::OnCreate() { lastPosition = ContentPosition(); }

void ScrollView::OnDisable() {
    isDragged = false;
    StopMovement();
}

void ScrollView::OnLateUpdate() {
    float seconds = Time::UnscaledDelta();   // lists also move while the game is paused
    if (seconds > 0) {
        Vec2 position = ContentPosition();
        if (isDragged) {
            Vec2 now = (position - lastPosition) / seconds;
            // A weighted mean, with a fifth for the newest frame at 60 a second: one jerky frame
            // doesn't decide the fling, and a finger that rests before it lifts lets the speed die
            // away.
            speed = glm::mix(speed, now, Clamp01(seconds * 12));
        } else if (Vec2 excess = Excess(); glm::length(excess) > 0.5f) {
            speed = {0, 0};
            // A share of what is left, so it slows as it arrives; the clamp keeps a long frame
            // from overshooting.
            position += excess * Clamp01(seconds * 14);
            SetContentPosition(position);
        } else if (speed != Vec2(0)) {
            // A tenth is left after each second, whatever the frame rate.
            speed *= std::pow(0.1f, seconds);
            if (glm::length(speed) < 20) StopMovement();
            SetContentPosition(position + speed * seconds);
        }
    }
    // Read again, as the steps above may have moved it. Moves by drag, wheel or code since the
    // last update are reported here too, in one event.
    Vec2 position = ContentPosition();
    if (position != lastPosition) onMoved(NormalizedPosition());
    lastPosition = position;
    ShowBar();
}

void ScrollView::ShowBar() {
    Ref<SceneObject> bar = object->FindChild("Bar");
    Ref<Rect> rect = bar ? bar->Get<Rect>() : nullptr;
    if (!rect) return;
    const int axis = vertical ? 1 : 0;
    Box view = Viewport().LocalBox(), inner = Content().BoxIn(Viewport());
    float size = std::max(inner.Size()[axis], 1.0f);
    bar->SetActive(size > view.Size()[axis] + 1);
    Vec2 low = rect->AnchorMin(), high = rect->AnchorMax();
    // The bar's anchors are shares of the content: a view from 0 to 100 over content from -300 to
    // 100 gives 0.75 to 1. The other axis keeps its anchors.
    low[axis] = Clamp01((view.low[axis] - inner.low[axis]) / size);
    high[axis] = Clamp01((view.high[axis] - inner.low[axis]) / size);
    rect->SetAnchors(low, high);
}
