#pragma once

#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/models/Material.h"
#include "swordcasting/sword/SwordData.h"

class MeshRenderer;

// The outer faces of a sword's blocks as one mesh. Colours are in the mesh, so that there is one material, and
// one call to draw it, for each finish: dull, polished, glowing, glass. Placeholders, unknown blocks and those
// outside their grid are left out.
struct SwordMesh {
    MeshPointer mesh;   // none without blocks
    std::vector<MaterialPointer> materials;

    static SwordMesh OfSword(const SwordData& sword);
    static SwordMesh OfPart(const SwordData::SwordPartInfo& part);   // of cubes, around its own middle

    void ShowWith(MeshRenderer& renderer) const;
};
