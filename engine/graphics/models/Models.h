#pragma once

#include "engine/Layers.h"
#include "engine/SceneObject.h"
#include "engine/graphics/Bounds.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/models/Material.h"

#include <vector>

struct Frustum;
enum class Pass;

// Work on all renderers of a tree of objects at once, and meshes without an object.
namespace Models {

// Around what cameras draw of the tree, in the world. Particles, lines and sprites count only when the
// tree has nothing else before them. Empty when there is nothing.
Bounds BoundsOf(const SceneObject& tree, Which which = Which::Active);

// Hides or shows a tree's renderers without touching their own flags or the objects.
void Show(SceneObject& tree, bool shown);

// The tree's present pose as one mesh with the colours in it, in the space of `tree`: for afterimages and
// crowds. Only what is active and shown. With `onlyWhiteTakesColor` the other parts keep their colours
// whatever the material says.
MeshPointer BakePose(const SceneObject& tree, bool onlyWhiteTakesColor = false);

// Many meshes as one, with a part for each different material, around its own middle. `center` is that
// middle in the space of `tree`.
struct Merged {
    MeshPointer mesh;
    std::vector<MaterialPointer> materials;
    Vec3 center{0};
};
Merged Merge(const SceneObject& tree);

// Draws a mesh in this frame only.
void DrawOnce(MeshPointer mesh, MaterialPointer material, const Mat4& matrix, int layer = Layers::Default);

// For the scene's drawing.
void QueueOnce(Pass pass, LayerMask layers, const Frustum& space);
void ForgetOnce();

}   // namespace Models
