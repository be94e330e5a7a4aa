/*
 * Builds the visible faces of a sword's or a part's blocks and hands them, with their materials,
 * to a renderer. A SwordBaker takes one part after another and leaves out faces that a neighbour
 * in the same grid covers. It uses the stored positions of the blocks, so SwordLayout::Combine has
 * to come first. A face carries the number of its finish, which is the index of its material in
 * the list beside the mesh.
 */
#include "swordcasting/sword/SwordMesh.h"

#include "engine/graphics/meshes/MeshBuilder.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "swordcasting/Sword.h"
#include "swordcasting/entities/SwordBlock.h"
#include "swordcasting/sword/SwordLayout.h"

#include <algorithm>
#include <map>

namespace {

class SwordBaker {
public:
    MeshBuilder builder;

    void Add(const SwordData::SwordPartInfo& part, const Vec3& scale) {
        Size size = SwordLayout::FullSize(part.partType);
        std::vector<const Look*> cells(static_cast<size_t>(size.length * size.width));
        auto index = [&](const Location& cell) { return static_cast<size_t>(cell.y * size.length + cell.x); };
        auto lookAt = [&](const Location& cell) {
            return size.Contains(cell) ? cells[index(cell)] : nullptr;
        };
        // The grid is filled before a face is built, because a block's neighbour may come later in
        // the list.
        for (const auto& block : part.blockInfos) {
            if (size.Contains(block.location)) cells[index(block.location)] = LookOf(block.itemId);
        }
        for (const auto& block : part.blockInfos) {
            const Look* look = lookAt(block.location);
            if (!look) continue;
            builder.color = look->color;
            builder.part = look->finish;
            for (const Face& face : faces) {
                const Look* beside = lookAt({block.location.x + face.step.x, block.location.y + face.step.y});
                // Faces up and down have no step and are kept. Glass does not cover what is behind
                // it, so a solid block next to glass keeps its face, while the glass loses its own
                // there, as does glass next to glass.
                bool isHidden = face.step != Location() && beside && (look->isGlass || !beside->isGlass);
                if (isHidden) continue;
                // Scaled after the position is added, so the part is squeezed toward the sword's
                // middle and not each block toward its own.
                auto corner = [&](int i) { return (block.position + face.corners[i] - 0.5f) * scale; };
                builder.Quad(corner(0), corner(1), corner(2), corner(3));
            }
        }
    }

    SwordMesh Build() const { return {builder.IsEmpty() ? nullptr : builder.Build(), finishes}; }

private:
    struct Look {
        Color color;
        int finish;
        bool isGlass;
    };
    struct Face {
        Location step;   // to the cell that may hide it
        Vec3 corners[4];
    };
    static inline const Face faces[] = {
        {{0, 0}, {{0, 1, 0}, {1, 1, 0}, {1, 1, 1}, {0, 1, 1}}},
        {{0, 0}, {{0, 0, 1}, {1, 0, 1}, {1, 0, 0}, {0, 0, 0}}},
        {{-1, 0}, {{0, 0, 1}, {0, 0, 0}, {0, 1, 0}, {0, 1, 1}}},
        {{1, 0}, {{1, 0, 0}, {1, 0, 1}, {1, 1, 1}, {1, 1, 0}}},
        {{0, 1}, {{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}}},
        {{0, -1}, {{1, 0, 1}, {0, 0, 1}, {0, 1, 1}, {1, 1, 1}}},
    };

    const Look* LookOf(int id) {
        if (auto known = looks.find(id); known != looks.end()) return &known->second;
        Ref<SwordBlock> block = id == Sword::PLACE_HOLDER_ID ? nullptr : SwordBlock::Find(id);
        if (!block) return nullptr;
        const Material& material = block->Look();
        // The addresses of a std::map's values stay valid as it grows, so the cells may point at
        // them. The mesh gets the colour as opaque, since the finish holds the alpha.
        return &(looks[id] = {material.color.WithAlpha(1), FinishOf(material), material.IsTransparent()});
    }

    int FinishOf(const Material& block) {
        Material wanted;
        wanted.shine = block.shine;
        wanted.color.a = block.color.a;
        // Glow would be white for all, since it goes by the material's colour: these are just never in shade.
        if (block.glow > 0) wanted.shading = Shading::Unlit;
        auto found = std::ranges::find_if(finishes, [&](const MaterialPointer& finish) {
            return finish->shine == wanted.shine && finish->shading == wanted.shading &&
                   finish->color == wanted.color;
        });
        // Finishes are just appended, so the numbers given to earlier faces keep their meaning.
        if (found != finishes.end()) return static_cast<int>(found - finishes.begin());
        finishes.push_back(std::make_shared<Material>(wanted));
        return static_cast<int>(finishes.size()) - 1;
    }

    std::map<int, Look> looks;
    std::vector<MaterialPointer> finishes;
};

}   // namespace

SwordMesh SwordMesh::OfSword(const SwordData& sword) {
    SwordBaker baker;
    for (const auto& part : sword.partInfos)
        baker.Add(part, SwordLayout::GetScaleBySwordPartType(part.partType));
    return baker.Build();
}

SwordMesh SwordMesh::OfPart(const SwordData::SwordPartInfo& part) {
    SwordBaker baker;
    baker.Add(part, One);
    // Takes out the part's place in the sword, which is in the positions of its blocks.
    baker.builder.Center();
    return baker.Build();
}

void SwordMesh::ShowWith(MeshRenderer& renderer) const {
    // Without blocks the renderer is switched off, and its former mesh and materials are left as
    // they were.
    renderer.SetEnabled(mesh != nullptr);
    if (!mesh) return;
    renderer.SetMesh(mesh);
    renderer.SetMaterials(materials);
}
