/*
 * Gathers corners in one list and index triples in a list per material, and joins those lists into
 * a mesh. Triangle and Quad give a whole face one normal, while Vertex and Indices let faces share
 * corners. A corner takes the colour that is set when it is added, so colour and part must be set
 * before. Center moves only the corners that are there already, so it belongs after the last of
 * them and before Build.
 */
#include "engine/graphics/meshes/MeshBuilder.h"

uint32_t MeshBuilder::Vertex(const Vec3& position, const Vec3& normal, const Vec2& texturePlace) {
    vertices.push_back({position, normal, color, texturePlace, keepsColor});
    return static_cast<uint32_t>(vertices.size()) - 1;
}

void MeshBuilder::Indices(uint32_t a, uint32_t b, uint32_t c) {
    // A number that was skipped gets an empty list here and keeps it in Build, so that a list's
    // place stays the number of its material.
    if (static_cast<size_t>(part) >= parts.size()) parts.resize(static_cast<size_t>(part) + 1);
    std::vector<uint32_t>& indices = parts[static_cast<size_t>(part)];
    indices.insert(indices.end(), {a, b, c});
}

void MeshBuilder::Triangle(const Vec3& a, const Vec3& b, const Vec3& c) {
    Vec3 normal = Normalized(Cross(c - a, b - a));   // left-handed
    uint32_t first = Vertex(a, normal, {0, 0});
    Vertex(b, normal, {1, 0});
    Vertex(c, normal, {0, 1});
    Indices(first, first + 1, first + 2);
}

void MeshBuilder::Quad(const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d) {
    Vec3 normal = Normalized(Cross(c - a, b - a));
    // If a, b and c lie on one line, as when a == b, their cross product is zero, and the other
    // half gives the normal.
    if (normal == Zero) normal = Normalized(Cross(d - a, c - a));
    uint32_t first = Vertex(a, normal, {0, 0});
    Vertex(b, normal, {1, 0});
    Vertex(c, normal, {1, 1});
    Vertex(d, normal, {0, 1});
    Indices(first, first + 1, first + 2);
    Indices(first, first + 2, first + 3);
}

void MeshBuilder::Add(const Mesh& mesh, const Mat4& matrix) {
    for (size_t i = 0; i < mesh.Parts().size(); ++i) AddPart(mesh, i, matrix);
}

void MeshBuilder::AddPart(const Mesh& mesh, size_t index, const Mat4& matrix) {
    glm::mat3 turn(matrix);
    bool mirrored = glm::determinant(turn) < 0;
    // These cross products turn normals rightly under uneven scales, without a division: a scale
    // of (2, 1, 1) takes (1, 1, 0) to (1, 2, 0) before normalizing. For a mirroring matrix they
    // point the wrong way, hence the sign below.
    glm::mat3 normalTurn(Cross(turn[1], turn[2]), Cross(turn[2], turn[0]), Cross(turn[0], turn[1]));
    if (mirrored) normalTurn *= -1.0f;

    constexpr uint32_t unused = UINT32_MAX;
    std::vector<uint32_t> places(mesh.Vertices().size(), unused);
    // Copies a corner on first use and notes its new number, so that corners shared within the
    // part stay shared.
    auto place = [&](uint32_t number) {
        if (places[number] != unused) return places[number];
        places[number] = static_cast<uint32_t>(vertices.size());
        Mesh::Vertex vertex = mesh.Vertices()[number];
        vertex.position = Vec3(matrix * Vec4(vertex.position, 1));
        vertex.normal = Normalized(normalTurn * vertex.normal);
        // The corner's own flag decides about the tint, so it is asked before the builder's flag
        // is joined to it.
        if (!vertex.keepsColor) vertex.color = vertex.color * color;
        vertex.keepsColor |= keepsColor;
        vertices.push_back(vertex);
        return places[number];
    };
    const Mesh::Part& source = mesh.Parts()[index];
    for (uint32_t i = source.first; i < source.first + source.count; i += 3) {
        const uint32_t* corner = &mesh.Indices()[i];
        // Mirroring reverses the way round, so two corners change places to keep the front
        // outside.
        Indices(place(corner[0]), place(corner[mirrored ? 2 : 1]), place(corner[mirrored ? 1 : 2]));
    }
}

Vec3 MeshBuilder::Center() {
    Bounds bounds;
    for (const Mesh::Vertex& vertex : vertices) bounds.Include(vertex.position);
    for (Mesh::Vertex& vertex : vertices) vertex.position -= bounds.center;
    return bounds.center;
}

MeshPointer MeshBuilder::Build() const {
    std::vector<uint32_t> indices;
    std::vector<Mesh::Part> pieces;
    for (const std::vector<uint32_t>& list : parts) {
        // Lists of 6 and 3 indices become the parts {0, 6} and {6, 3}.
        pieces.push_back({static_cast<uint32_t>(indices.size()), static_cast<uint32_t>(list.size())});
        indices.insert(indices.end(), list.begin(), list.end());
    }
    return std::make_shared<Mesh>(vertices, std::move(indices), std::move(pieces));
}
