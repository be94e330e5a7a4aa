#pragma once

#include "engine/ui/controls/Control.h"

// A value in a range, dragged or moved with the selection. Below it lie "Fill", which reaches from the
// start to the value, and "Handle", which stands at it; each in a rectangle of its own.
class Slider : public Control, public DragHandler {
public:
    bool vertical = false;
    bool whole = false;   // whole numbers only
    float step = 0;       // of the pad and the keys; 0 is a twentieth of the range
    Event<float> onChanged;

    float Value() const;
    void SetValue(float value);   // clamped; the event comes only with a real change
    void SetValueSilently(float value);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetMin(float value) { SetRange(value, max); }
    void SetMax(float value) { SetRange(min, value); }
    void SetRange(float low, float high);
    float Part() const;   // 0 to 1

    void OnCreate() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    bool WaitsForWay() const override { return false; }
    void OnMove(Direction direction) override;

private:
    // A finger may mean the value or the list in which the slider lies: its way decides.
    enum class Meaning { Open, Value, List };

    void Decide(const PointerEvent& event);
    void Follow(const PointerEvent& event);
    void ShowValue();
    float Fitting(float value) const;

    float value = 0, min = 0, max = 1;
    Meaning meaning = Meaning::Value;
};
