#pragma once

#include "engine/graphics/Bounds.h"

// The space that a camera or a light sees, as six planes whose inner side is positive.
struct Frustum {
    Vec4 planes[6];   // left, right, bottom, top, near, far: normal and distance

    // From the world to the clip space of OpenGL.
    explicit Frustum(const Mat4& clip);
    bool Meets(const Bounds& bounds) const;
};
