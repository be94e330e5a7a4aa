/*
 * Meshes pile up here as instances, grouped into batches that agree in mesh part, shading,
 * texture, mirroring and shine, so that a batch goes out as one instanced draw call. The public
 * ways in split a mesh into parts and end in the private Add, which finds or opens a batch. Send
 * has to run before Draw, since it fills the GL buffer and sets the offsets that DrawBatch reads.
 * Flush does all of it for one pass and empties the queue. Kinds hold bare pointers, so meshes and
 * textures must outlive the drawing.
 */
#include "engine/graphics/models/MeshQueue.h"

#include "engine/graphics/Drawable.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/meshes/Meshes.h"

#include <epoxy/gl.h>

// glm stores columns, so row r gathers component r of all four; the shader then needs only one dot
// product per axis. The bottom row is dropped as 0, 0, 0, 1. A move by 5 along x gives rows[0] =
// (1, 0, 0, 5).
void MeshQueue::Instance::Place(const Mat4& matrix) {
    for (int row = 0; row < 3; ++row) {
        rows[row] = Vec4(matrix[0][row], matrix[1][row], matrix[2][row], matrix[3][row]);
    }
}

MeshQueue& MeshQueue::Shared() {
    static MeshQueue shared;
    return shared;
}

// The fresh queue also sets `buffer` back to 0, which makes a later Send create a new one.
void MeshQueue::Free() {
    if (buffer) glDeleteBuffers(1, &buffer);
    *this = MeshQueue();
}

void MeshQueue::Add(const Kind& kind, const Instance& instance) {
    const Vec4& light = instance.emission;
    // The flag is shared by all queues and stays set until ForgetGlow. Only x, y and z count,
    // because w holds the shine.
    hadGlow |= std::max({light.x, light.y, light.z}) > 0.1f;
    // What comes next is mostly like something that came shortly before.
    for (size_t i = count; i-- > 0;) {
        if (batches[i].kind == kind) {
            batches[i].instances.push_back(instance);
            return;
        }
    }
    // Batches from `count` on are left over from earlier rounds. They are taken again before the
    // vector grows, and assign replaces their old instances while keeping the memory.
    if (count == batches.size()) batches.emplace_back();
    Batch& batch = batches[count++];
    batch.kind = kind;
    batch.instances.assign(1, instance);
}

void MeshQueue::Add(const Mesh& mesh, const Instance& instance, Shading shading, const Texture* texture) {
    for (const Mesh::Part& part : mesh.Parts()) {
        // Nothing tests these rows for mirroring, so the caller's matrix must not mirror. Shine is
        // read from emission.w, where the instance already carries it.
        Add(Kind{&mesh, part.first, part.count, shading, texture, false, instance.emission.w > 0}, instance);
    }
}

void MeshQueue::AddPart(const Mesh& mesh, const Mesh::Part& part, const Material& material,
                        const Mat4& matrix, const Color& light) {
    if (part.count == 0) return;
    if (const Meshes::StandIn* other = material.texture ? nullptr : Meshes::StandInFor(mesh))
        return AddPart(*other->mesh, part, material, matrix * other->turn, light);
    Instance instance;
    instance.Place(matrix);
    instance.color = material.color;
    const Color &own = material.emission, &color = material.color;
    float glow = material.glow;
    // With red 0.5, glow 2, no emission and a light of 0.1, the red sum is 0 + 0.5 * 2 + 0.1 =
    // 1.1; values above 1 are kept.
    instance.emission = {own.r + color.r * glow + light.r, own.g + color.g * glow + light.g,
                         own.b + color.b * glow + light.b, material.shine};
    const Texture* texture = material.texture.get();
    if (texture) {
        const Vec2 &scale = material.textureScale, &offset = material.textureOffset;
        // Except for render targets the picture is flipped: v becomes 1 - (scale.y * v +
        // offset.y), so at scale 1 and offset 0 a v of 0.25 reads at 0.75.
        instance.texturePlacing =
            texture->IsTarget() ? Vec4(scale, offset) : Vec4(scale.x, -scale.y, offset.x, 1 - offset.y);
    }
    // Mirroring along one axis, or along three, reverses the winding of the triangles; along two
    // it cancels out. It is part of the kind because the front face is set once per batch.
    bool mirrored = glm::determinant(glm::mat3(matrix)) < 0;
    Add(Kind{&mesh, part.first, part.count, material.shading, texture, mirrored, material.shine > 0},
        instance);
}

void MeshQueue::Add(const Mesh& mesh, const std::vector<MaterialPointer>& materials, const Mat4& matrix,
                    const Color& light) {
    static const Material plain;
    for (size_t i = 0; i < mesh.Parts().size(); ++i) {
        // An empty list or a null entry falls back to the plain default material.
        const Material* material =
            materials.empty() ? nullptr : materials[std::min(i, materials.size() - 1)].get();
        AddPart(mesh, mesh.Parts()[i], material ? *material : plain, matrix, light);
    }
}

void MeshQueue::Add(const Mesh& mesh, const Material& material, const Mat4& matrix) {
    for (const Mesh::Part& part : mesh.Parts()) AddPart(mesh, part, material, matrix);
}

void MeshQueue::Send() {
    static std::vector<Instance> all;
    all.clear();
    for (size_t i = 0; i < count; ++i) {
        // Offsets count bytes: after a first batch of three instances the second starts at 3 *
        // sizeof(Instance).
        batches[i].offset = all.size() * sizeof(Instance);
        all.insert(all.end(), batches[i].instances.begin(), batches[i].instances.end());
    }
    if (!buffer) glGenBuffers(1, &buffer);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<long>(all.size() * sizeof(Instance)), all.data(),
                 GL_STREAM_DRAW);
}

void MeshQueue::DrawBatch(const Batch& batch) const {
    batch.kind.mesh->Bind();
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    constexpr unsigned first = 5;   // the attributes before it belong to the mesh
    // Each Vec4 of an Instance becomes one attribute, from location 5 on, so the order of its
    // fields must match rowX to texturePlacing in the vertex shader. Divisor 1 moves on per
    // instance instead of per corner.
    for (unsigned i = 0; i < sizeof(Instance) / sizeof(Vec4); ++i) {
        glEnableVertexAttribArray(first + i);
        glVertexAttribDivisor(first + i, 1);
        glVertexAttribPointer(first + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance),
                              reinterpret_cast<const void*>(batch.offset + i * sizeof(Vec4)));
    }
    glFrontFace(batch.kind.mirrored ? GL_CW : GL_CCW);
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<int>(batch.kind.count), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(batch.kind.first * sizeof(uint32_t)),
                            static_cast<int>(batch.instances.size()));
}

void MeshQueue::Draw(MeshLook look, const Color& color, float width) const {
    const bool isFlat = look == MeshLook::Flat || look == MeshLook::FlatAroundWindow;
    Shader* current = nullptr;
    for (size_t i = 0; i < count; ++i) {
        const Batch& batch = batches[i];
        const Texture* texture = isFlat || look == MeshLook::Depth ? nullptr : batch.kind.texture;
        Shader& shader = MeshShaders::Find(look, batch.kind.shading, texture != nullptr, batch.kind.shiny);
        if (&shader != current) {
            shader.Use();
            current = &shader;
            if (isFlat) {
                shader.Set("color", color);
                shader.Set("width", width);
            }
        }
        if (texture) {
            const Vec4& placing = batch.instances[0].texturePlacing;
            texture->Bind(0);
            // The flip makes scale.y negative, hence the absolute values: an unscaled picture has
            // (1, -1, 0, 1) and does not repeat.
            texture->Repeat(std::abs(placing.x) > 1 || std::abs(placing.y) > 1 || placing.z != 0);
        }
        DrawBatch(batch);
    }
    glFrontFace(GL_CCW);
    glBindVertexArray(0);
}

// Depth goes first with colours masked off, then the colours are drawn against it, so a
// see-through body does not show its own far parts. Needs Send beforehand, and leaves depth
// writing off.
void MeshQueue::DrawOutside(MeshLook look) const {
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glDepthMask(GL_TRUE);
    // A little behind the surface itself, which has to pass.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1, 2);
    Draw(MeshLook::Depth);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_FALSE);
    Draw(look);
}

void MeshQueue::Clear() { count = 0; }

void MeshQueue::Flush(const DrawView& view) {
    if (count == 0) return;
    Send();
    if (view.pass == Pass::Shadow) {
        Draw(MeshLook::Depth);
    } else if (view.pass == Pass::Transparent) {
        glEnable(GL_CULL_FACE);
        // One ghost is enough to send the whole queue through DrawOutside. The search ends at
        // `count`, since older batches behind it may still hold ghost kinds.
        bool isGhost =
            std::any_of(batches.begin(), batches.begin() + static_cast<long>(count), [](auto& batch) {
                return batch.kind.shading == Shading::Afterimage ||
                       batch.kind.shading == Shading::OcclusionTransparent;
            });
        isGhost ? DrawOutside(MeshLook::Materials) : Draw(MeshLook::Materials);
    } else {
        Draw(MeshLook::Materials);
    }
    Clear();
}
