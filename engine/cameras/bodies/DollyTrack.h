#pragma once

#include "engine/Component.h"

#include <vector>

// A smooth rail through points.
class DollyTrack : public Component {
public:
    std::vector<Vec3> points;   // in the object's space
    bool isClosed = false;      // the last point leads back to the first

    // 0 is the start and 1 the end; equal steps are equal ways.
    Vec3 PointAt(float position) const;

private:
    Vec3 OnCurve(float place) const;   // place: a point's number and the way to the next
};
