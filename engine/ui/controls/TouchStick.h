#pragma once

#include "engine/ui/controls/TouchControl.h"

// Moves two axes by how far a finger pulls its child "Handle" from the middle.
class TouchStick : public TouchControl, public DragHandler {
public:
    int horizontal = -1, vertical = -1;   // the actions
    float radius = 110;                   // where the axes reach 1, in canvas units
    float deadZone = 0.15f;               // of the radius: a thumb never rests quite still
    bool fromTouch = false;               // the pull begins where the finger goes down, not in the middle
    Event<const Vec2&> onMoved;

    const Vec2& Pull() const { return pull; }   // at most 1 long
    void SetHorizontal(const Value& value) { horizontal = ReadAction(value); }
    void SetVertical(const Value& value) { vertical = ReadAction(value); }

    // A pull from the middle can begin at any time, with a finger that went down before.
    bool TakesHeldFinger() const { return finger < 0 && !fromTouch && IsInteractable(); }

    void OnDrag(const PointerEvent& event) override;
    bool WaitsForWay() const override { return false; }

protected:
    void Hold(const PointerEvent& event) override;
    void Release() override;

private:
    void Set(const Vec2& now);
    Vec2 pull{0};
    Vec2 origin{0};   // of the pull
    int finger = -1;
};
