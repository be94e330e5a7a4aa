/*
 * Holds a mesh in main memory and copies it to the graphics card when it is first bound. Bind
 * compares the context's number with the one of the last upload, so after a change of context the
 * kept vertices and indices are uploaded again. Upload packs them smaller and adds an outward
 * direction for outlines.
 */
#include "engine/graphics/meshes/Mesh.h"

#include "engine/graphics/Context.h"

#include <epoxy/gl.h>

#include <map>
#include <tuple>

namespace {

// A vertex as the graphics card gets it.
struct PackedVertex {
    Vec3 position;
    int8_t normal[4];    // the last one: whether it keeps its colour
    int8_t outward[4];   // where an outline pushes it
    uint8_t color[4];
    Vec2 texturePlace;
};

// Maps -1 to 1 onto -127 to 127 without clamping, so the parts must lie in that range. The fourth
// byte is left to the caller.
void Pack(const Vec3& direction, int8_t* packed) {
    for (int i = 0; i < 3; ++i) packed[i] = static_cast<int8_t>(RoundHalfToEven(direction[i] * 127));
}

uint8_t PackPart(float part) { return static_cast<uint8_t>(RoundHalfToEven(Clamp01(part) * 255)); }

// The mean of the normals at each corner. An outline that is pushed along it stays closed at hard edges.
std::vector<Vec3> OutwardDirections(const std::vector<Mesh::Vertex>& vertices) {
    auto placeOf = [](const Mesh::Vertex& vertex) {
        // Rounded to steps of 1/4096, so that corners which differ only by tiny errors meet:
        // 1.00001 and 1 both give 4096.
        Vec3 place = glm::round(vertex.position * 4096.0f);
        return std::tuple(place.x, place.y, place.z);
    };
    struct Corner {
        std::vector<Vec3> normals;
    };
    std::map<std::tuple<float, float, float>, Corner> corners;
    for (const Mesh::Vertex& vertex : vertices) {
        // Each direction counts once, however many triangles share it.
        std::vector<Vec3>& normals = corners[placeOf(vertex)].normals;
        // Above 0.99 means less than about 8 degrees apart. At a cube's corner this leaves three
        // normals, even where a face brings two triangles, and the sum points evenly along the
        // diagonal.
        bool known = std::any_of(normals.begin(), normals.end(),
                                 [&](const Vec3& normal) { return Dot(normal, vertex.normal) > 0.99f; });
        if (!known) normals.push_back(vertex.normal);
    }
    std::vector<Vec3> outward;
    for (const Mesh::Vertex& vertex : vertices) {
        Vec3 sum{0};
        for (const Vec3& normal : corners[placeOf(vertex)].normals) sum += normal;
        outward.push_back(Normalized(sum));
    }
    return outward;
}

}   // namespace

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<uint32_t> indices, std::vector<Part> parts)
    : vertices(std::move(vertices)), indices(std::move(indices)), parts(std::move(parts)) {
    // The parameters hide the fields of the same name and have been moved from, hence `this->`. A
    // mesh without parts gets one over all indices.
    if (this->parts.empty()) this->parts.push_back({0, static_cast<uint32_t>(this->indices.size())});
    for (const Vertex& vertex : this->vertices) bounds.Include(vertex.position);
}

Mesh::~Mesh() {
    // 0 means it was not uploaded. After a change of context the old names may belong to other
    // objects, so they must not be deleted.
    if (context == 0 || context != GraphicsContext::Number()) return;
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
}

void Mesh::Upload() const {
    std::vector<PackedVertex> packed;
    packed.reserve(vertices.size());
    std::vector<Vec3> outward = OutwardDirections(vertices);
    for (const Vertex& vertex : vertices) {
        PackedVertex& to = packed.emplace_back();
        to.position = vertex.position;
        Pack(vertex.normal, to.normal);
        to.normal[3] = vertex.keepsColor ? 127 : 0;
        Pack(outward[packed.size() - 1], to.outward);
        to.outward[3] = 0;
        const Color& color = vertex.color;
        // Relies on the four parts of Color lying in memory one after the other from r.
        for (int i = 0; i < 4; ++i) to.color[i] = PackPart((&color.r)[i]);
        to.texturePlace = vertex.texturePlace;
    }
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &vertexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(packed.size() * sizeof(PackedVertex)), packed.data(),
                 GL_STATIC_DRAW);
    // Normalized bytes reach the shader as -1 to 1, or 0 to 1 for the colour. The indexes must
    // match the inputs of the shaders.
    auto attribute = [](unsigned index, int size, unsigned type, bool normalized, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, normalized, sizeof(PackedVertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, false, offsetof(PackedVertex, position));
    attribute(1, 4, GL_BYTE, true, offsetof(PackedVertex, normal));
    attribute(2, 4, GL_BYTE, true, offsetof(PackedVertex, outward));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(PackedVertex, color));
    attribute(4, 2, GL_FLOAT, false, offsetof(PackedVertex, texturePlace));
    glGenBuffers(1, &indexBuffer);
    // The vertex array remembers this binding, so it must still be bound here; later binding the
    // array alone brings the indices along.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<long>(indices.size() * sizeof(uint32_t)),
                 indices.data(), GL_STATIC_DRAW);
}

void Mesh::Bind() const {
    if (context != GraphicsContext::Number()) {
        // The old names are simply overwritten, as they belong to another context. Upload leaves
        // the new array bound, so both branches end alike.
        context = GraphicsContext::Number();
        Upload();
    } else {
        glBindVertexArray(array);
    }
}
