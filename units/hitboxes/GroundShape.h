#pragma once

#include "engine/Math.h"

#include <vector>

class SceneObject;

// What something covers of the ground, without dents. Heights don't count.
class GroundShape {
public:
    GroundShape() = default;
    // The smallest one around all the points.
    explicit GroundShape(std::vector<Vec3> points);
    // Around these points lies all that the colliders of the object and those below it cover, also
    // while they are off.
    static std::vector<Vec3> PointsOf(const SceneObject& object);

    const std::vector<Vec3>& Corners() const { return corners; }   // against the clock as seen from above
    Vec3 Middle() const;
    // How far a point lies within; below 0 outside, where it may be a little too near at corners.
    float Depth(const Vec3& point) const;

private:
    std::vector<Vec3> corners;
};
