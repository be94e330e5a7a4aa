#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UIHandlers.h"

// Shows a part of its child "Content", which can be dragged, flung and turned with the wheel. A Mask on the
// same object hides the rest; a child "Bar" shows which part it is.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    bool horizontal = false;
    bool vertical = true;
    Event<const Vec2&> onMoved;   // with the normalized position

    Rect& Content() const;
    Rect& Viewport() const { return *object->GetOrAdd<Rect>(); }
    Vec2 ContentPosition() const { return Content().AnchoredPosition(); }
    void SetContentPosition(const Vec2& value);
    // From (0, 0), where the lower left end shows, to (1, 1). May lie outside while the content is dragged
    // beyond its end; it glides back then.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(const Vec2& value);
    void StopMovement() { speed = {0, 0}; }
    // Moves by as little as possible so that the element is in sight, with `room` around it.
    void Reveal(const Rect& element, float room = 0);
    // The same in all scroll views that the element is in.
    static void RevealInAll(const Rect& element, float room = 20);

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    void OnCreate() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    Vec2 Allowed(const Vec2& movement) const;
    // How far the content lies beyond its ends: what to add to put it right.
    Vec2 Excess() const;
    void ShowBar();

    mutable Ref<Rect> content;
    Vec2 speed{0};   // units a real second
    Vec2 lastPosition{0};
    bool isDragged = false;
};
