#pragma once

#include "engine/Color.h"
#include "engine/Math.h"
#include "engine/graphics/Bounds.h"

#include <memory>
#include <string>
#include <vector>

// Triangles with normals, colours and places in a texture. A mesh does not change once it is made, and is
// shared by all that show it. Its fronts are those sides from which the corners go round against the clock.
class Mesh {
public:
    struct Vertex {
        Vec3 position{0};
        Vec3 normal = Up;
        Color color = White;   // times the material's colour
        Vec2 texturePlace{0};
        bool keepsColor = false;   // whatever the material's colour is
    };
    // The triangles that are drawn with one of several materials, as a piece of `indices`.
    struct Part {
        uint32_t first = 0, count = 0;
    };

    Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices, std::vector<Part> parts = {});
    ~Mesh();
    Mesh(const Mesh&) = delete;

    const std::vector<Vertex>& Vertices() const { return vertices; }
    const std::vector<uint32_t>& Indices() const { return indices; }
    const std::vector<Part>& Parts() const { return parts; }
    const Bounds& LocalBounds() const { return bounds; }

    // For drawing: chooses its buffers, which go to the graphics card on first use.
    void Bind() const;

private:
    void Upload() const;

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Part> parts;
    Bounds bounds;
    mutable int context = 0;
    mutable unsigned array = 0, vertexBuffer = 0, indexBuffer = 0;
};

using MeshPointer = std::shared_ptr<const Mesh>;
