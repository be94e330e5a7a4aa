#pragma once

#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/models/MeshShaders.h"

struct DrawView;

// Collects meshes and draws all equal ones with one call.
class MeshQueue {
public:
    // What one of several equal meshes has for itself.
    struct Instance {
        Vec4 rows[3];   // of its matrix into the world
        Color color;
        Vec4 emission;                     // w: shine
        Vec4 texturePlacing{1, 1, 0, 0};   // scale, offset

        void Place(const Mat4& matrix);
    };

    // One material for each part; the last one also serves the parts that have none. `light` comes on top.
    void Add(const Mesh& mesh, const std::vector<MaterialPointer>& materials, const Mat4& matrix,
             const Color& light = Black);
    void Add(const Mesh& mesh, const Material& material, const Mat4& matrix);
    void Add(const Mesh& mesh, const Instance& instance, Shading shading = Shading::Lit,
             const Texture* texture = nullptr);
    bool IsEmpty() const { return count == 0; }

    // Draws everything in the pass of the view, and forgets it.
    void Flush(const DrawView& view);

    // The steps of Flush, for what draws the same meshes in several ways.
    void Send();
    void Draw(MeshLook look, const Color& color = White, float width = 0) const;
    void DrawOutside(MeshLook look) const;   // of transparent ones only the surface that is nearest
    void Clear();

    // Whether anything with light of its own was drawn since the last ForgetGlow.
    static bool HadGlow() { return hadGlow; }
    static void ForgetGlow() { hadGlow = false; }

    // For what has no queue of its own; the scene's drawing flushes it.
    static MeshQueue& Shared();
    void Free();   // before the graphics context closes

private:
    // Equal meshes of one look.
    struct Kind {
        const Mesh* mesh = nullptr;
        uint32_t first = 0, count = 0;   // of the mesh's indices
        Shading shading = Shading::Lit;
        const Texture* texture = nullptr;
        bool mirrored = false, shiny = false;

        bool operator==(const Kind&) const = default;
    };
    struct Batch {
        Kind kind;
        std::vector<Instance> instances;
        size_t offset = 0;   // in the buffer
    };
    void Add(const Kind& kind, const Instance& instance);
    void AddPart(const Mesh& mesh, const Mesh::Part& part, const Material& material, const Mat4& matrix,
                 const Color& light = Black);
    void DrawBatch(const Batch& batch) const;

    std::vector<Batch> batches;   // the first `count` are in use; the others keep their memory
    size_t count = 0;
    unsigned buffer = 0;
    static inline bool hadGlow = false;
};
