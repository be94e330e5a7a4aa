#pragma once

#include "engine/Component.h"
#include "engine/graphics/Bounds.h"

// A shape that meets others. Without a Body on the object or above it, it stands still or is moved by
// whoever moves its object.
class Collider : public Component {
public:
    bool isTrigger = false;

    virtual Bounds WorldBounds() const = 0;
    // Its surface as triangles in the world, for walkable surfaces.
    virtual void AppendTriangles(std::vector<Vec3>& corners) const = 0;
};
