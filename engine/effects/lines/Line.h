#pragma once

#include "engine/effects/lines/Ribbon.h"

// A line through points.
class Line : public Ribbon {
public:
    std::vector<Vec3> points;
    bool inWorld = false;    // the points are places in the world; else in the object's space
    bool isClosed = false;   // the last point leads back to the first

    void SetPoint(int index, const Vec3& point);   // adds those that are missing

    void AddTo(RibbonBatch& batch) const override;
    Bounds WorldBounds() const override;
};
