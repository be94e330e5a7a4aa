#pragma once

#include "engine/graphics/meshes/Mesh.h"

#include <string_view>

// Makes the simple shapes that Meshes::Find offers.
namespace Shapes {

struct Shape {
    std::string_view name;
    MeshPointer (*make)(const Vec3& size);
    // Whether it is made for each size, or once at size 1 and then stretched.
    bool isSized;
};

// None when there is no such shape.
const Shape* Find(std::string_view name);

}   // namespace Shapes
