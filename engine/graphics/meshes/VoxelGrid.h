#pragma once

#include "engine/Value.h"
#include "engine/graphics/meshes/Mesh.h"

#include <vector>

// Blocks on a lattice, from which one mesh is made that has only their outer faces. In a data file:
//
//     { "block": 0.1,                                   // edge of a block, in units
//       "colors": { "s": "steel", "g": "gold" },
//       "layers": [ ["..s..", "..s..", ".ggg."] ] }     // from front to back, each from top to bottom
//
// Any letter without a colour is empty; a layer that is the same as the one before may be given as "same".
class VoxelGrid {
public:
    VoxelGrid(int width, int height, int depth);
    static VoxelGrid Read(const Value& data, const std::string& source);

    // Places outside the grid are ignored. `part` is the number of the material.
    void Set(int x, int y, int z, const Color& color, int part = 0);
    void Remove(int x, int y, int z);
    bool Has(int x, int y, int z) const;
    int Count() const;

    // Around the middle of the blocks; `center` tells where that is in the grid, from the outer corner of
    // block (0, 0, 0).
    MeshPointer Build(Vec3* center = nullptr) const;

    float blockSize = 1;

private:
    struct Block {
        Color color;
        int part = -1;   // -1: none
    };
    const Block* At(int x, int y, int z) const;

    int width, height, depth;
    std::vector<Block> blocks;
};
