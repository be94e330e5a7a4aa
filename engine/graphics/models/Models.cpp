/*
 * These functions treat a tree of objects as one body: they measure it, hide it, or melt its
 * meshes into a single one in the tree's own space. Beside that stands a list of meshes drawn
 * without any object. DrawOnce fills it, QueueOnce passes on what fits a pass, its layers and the
 * view, and can do so for several passes, and ForgetOnce empties it. The queue keeps bare mesh
 * pointers, so ForgetOnce must wait until the queue is flushed.
 */
#include "engine/graphics/models/Models.h"

#include "engine/graphics/Frustum.h"
#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/models/MeshQueue.h"
#include "engine/graphics/models/MeshRenderer.h"

namespace Models {
namespace {

struct Once {
    MeshPointer mesh;
    MaterialPointer material;
    Mat4 matrix;
    int layer;
};
std::vector<Once> once;

std::vector<Ref<MeshRenderer>> ShownMeshes(const SceneObject& tree) {
    std::vector<Ref<MeshRenderer>> renderers = tree.GetAllBelow<MeshRenderer>();
    // A tree that is not in a scene, such as a template, counts as if it were.
    if (!tree.IsActiveInHierarchy()) renderers = tree.GetAllBelow<MeshRenderer>(Which::All);
    std::erase_if(renderers, [&](const Ref<MeshRenderer>& renderer) {
        // The walk stops below `tree`, whose own active state therefore does not count, while a
        // switched-off object in between hides all under it.
        for (const SceneObject* at = renderer->object; at != &tree; at = at->Parent()) {
            if (!at->IsActive()) return true;
        }
        return !renderer->IsEnabled() || !renderer->IsShown() || !renderer->GetMesh();
    });
    return renderers;
}

// Name and owner are left out, so separate copies with equal values merge. A new field that
// affects the look has to be added here, or Merge would join materials that differ in it.
bool LookAlike(const Material& a, const Material& b) {
    return a.shading == b.shading && a.color == b.color && a.emission == b.emission && a.glow == b.glow &&
           a.shine == b.shine && a.texture == b.texture && a.textureScale == b.textureScale &&
           a.textureOffset == b.textureOffset;
}

// The number of the material in the list, where it is put if it is new.
size_t PartFor(const MaterialPointer& material, std::vector<MaterialPointer>& materials) {
    for (size_t i = 0; i < materials.size(); ++i) {
        if (materials[i] == material || LookAlike(*materials[i], *material)) return i;
    }
    materials.push_back(material);
    return materials.size() - 1;
}

}   // namespace

Bounds BoundsOf(const SceneObject& tree, Which which) {
    Bounds bounds;
    for (const Ref<Drawable>& drawable : tree.GetAllBelow<Drawable>(which)) {
        // What is not a body counts only while the bounds are still empty.
        if (bounds.IsEmpty() || drawable->IsBody()) bounds.Include(drawable->WorldBounds());
    }
    return bounds;
}

void Show(SceneObject& tree, bool shown) {
    for (const Ref<Drawable>& drawable : tree.GetAllBelow<Drawable>(Which::All)) drawable->SetShown(shown);
}

MeshPointer BakePose(const SceneObject& tree, bool onlyWhiteTakesColor) {
    MeshBuilder builder;
    // Takes world places back into the tree: with the tree at x = 10, a part at 12 lands at 2.
    Mat4 toTree = glm::inverse(tree.Matrix());
    for (const Ref<MeshRenderer>& renderer : ShownMeshes(tree)) {
        builder.color = renderer->GetColor();
        // With onlyWhiteTakesColor a red renderer sets the flag and a white one does not.
        builder.keepsColor = onlyWhiteTakesColor && builder.color != White;
        builder.Add(*renderer->GetMesh(), toTree * renderer->MeshMatrix());
    }
    return builder.Build();
}

Merged Merge(const SceneObject& tree) {
    Merged merged;
    MeshBuilder builder;
    Mat4 toTree = glm::inverse(tree.Matrix());
    for (const Ref<MeshRenderer>& renderer : ShownMeshes(tree)) {
        const std::vector<MaterialPointer>& materials = renderer->Materials();
        const Mesh& mesh = *renderer->GetMesh();
        for (size_t i = 0; i < mesh.Parts().size(); ++i) {
            // The part number is the index in merged.materials, so equal looks from different
            // renderers end up in one part. The last material serves surplus parts, as in
            // MeshQueue::Add.
            builder.part =
                static_cast<int>(PartFor(materials[std::min(i, materials.size() - 1)], merged.materials));
            builder.AddPart(mesh, i, toTree * renderer->MeshMatrix());
        }
    }
    merged.center = builder.Center();
    merged.mesh = builder.Build();
    return merged;
}

void DrawOnce(MeshPointer mesh, MaterialPointer material, const Mat4& matrix, int layer) {
    if (mesh && material) once.push_back({std::move(mesh), std::move(material), matrix, layer});
}

void QueueOnce(Pass pass, LayerMask layers, const Frustum& space) {
    for (const Once& item : once) {
        // Solid items pass in every pass but the transparent one, the shadow pass included.
        if (item.material->IsTransparent() != (pass == Pass::Transparent) || !layers.Has(item.layer))
            continue;
        if (!space.Meets(item.mesh->LocalBounds().Transformed(item.matrix))) continue;
        MeshQueue::Shared().Add(*item.mesh, *item.material, item.matrix);
    }
}

void ForgetOnce() { once.clear(); }

}   // namespace Models
