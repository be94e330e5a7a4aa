#pragma once

#include "engine/graphics/meshes/Mesh.h"

// Collects triangles for a mesh that is made at run time.
//
//     MeshBuilder builder;
//     builder.color = crimson;
//     builder.Quad({0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0});
//     renderer->SetMesh(builder.Build());
class MeshBuilder {
public:
    // What the next triangles get.
    Color color = White;
    bool keepsColor = false;
    int part = 0;   // the number of their material

    // Flat ones; the corners go against the clock as seen from the front.
    void Triangle(const Vec3& a, const Vec3& b, const Vec3& c);
    void Quad(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d);
    // For rounded ones: gives the number of the vertex.
    uint32_t Vertex(const Vec3& position, const Vec3& normal, const Vec2& texturePlace = Vec2(0));
    void Indices(uint32_t a, uint32_t b, uint32_t c);
    // All of another mesh. Its parts become the parts from `part` on, or one part if `joinParts` is set.
    void Add(const Mesh& mesh, const Mat4& matrix, bool joinParts = false);

    // What was added so far, around the middle of its bounds; gives that middle.
    Vec3 Center();
    bool IsEmpty() const { return vertices.empty(); }
    MeshPointer Build() const;

private:
    std::vector<Mesh::Vertex> vertices;
    std::vector<std::vector<uint32_t>> parts;
};
