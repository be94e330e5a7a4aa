#pragma once

#include "engine/Component.h"

// Shows the HitBoxMark beside it for a blow that code times, where no animator state could carry a GroundMark.
class TimedMark : public Component {
public:
    // It fills for `warning` scaled seconds and goes with its object for `stay` more.
    void Show(float warning, float stay);
    void Hide();

private:
    Routine Fill(float warning, float stay);

    RoutineHandle filling;
};
