#pragma once

#include "engine/effects/lines/Ribbon.h"

// Shows the way of something that is thrown from the object's place, as running dashes.
class ThrowArc : public Ribbon {
public:
    Vec3 velocity{0, 5, 5};   // units a second at the start, in the object's space
    float gravityScale = 1;
    float seconds = 1;    // of the flight that are shown
    float dash = 0.06f;   // seconds of flight from one dash to the next

    // Where a body is t seconds after it was thrown.
    static Vec3 Place(const Vec3& start, const Vec3& velocity, float gravityScale, float t);

    void AddTo(RibbonBatch& batch) const override;
    Bounds WorldBounds() const override;
};
