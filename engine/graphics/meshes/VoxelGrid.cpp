/*
 * Keeps a colour and a material number for each place of a grid and turns the filled places into
 * one mesh. Read measures the layers first, makes a grid that holds the largest, and then fills it
 * through Set. Set, Remove and Has all rely on At for the check of the bounds. Build asks Has
 * about the neighbours of each block and gives the open sides to a MeshBuilder, which centres the
 * result.
 */
#include "engine/graphics/meshes/VoxelGrid.h"

#include "engine/Convert.h"
#include "engine/graphics/meshes/MeshBuilder.h"

#include <algorithm>

VoxelGrid::VoxelGrid(int width, int height, int depth)
    : width(width), height(height), depth(depth), blocks(static_cast<size_t>(width) * height * depth) {}

VoxelGrid VoxelGrid::Read(const Value& data, const std::string& source) {
    Reader reader;
    reader.source = source;
    // One entry for each value of a byte, so any letter of a row can be looked up without a check.
    std::vector<Color> colors(256, Clear);
    for (auto& [letter, value] : data["colors"].AsMap()) {
        if (letter.size() != 1) reader.Mistake(value, "a block is named by one letter, not '" + letter + "'");
        if (!letter.empty()) Converter<Color>::Read(value, colors[static_cast<uint8_t>(letter[0])], reader);
    }
    const Value::List& layers = data["layers"].AsList();
    size_t width = 0, height = 0;
    for (const Value& layer : layers) {
        // The longest row and the tallest layer set the size; what shorter ones do not reach stays
        // empty.
        height = std::max(height, layer.AsList().size());
        for (const Value& row : layer.AsList()) width = std::max(width, row.AsText().size());
    }
    if (width == 0) reader.Expected("layers of blocks", data["layers"]);

    VoxelGrid grid(static_cast<int>(width), static_cast<int>(height), static_cast<int>(layers.size()));
    grid.blockSize = static_cast<float>(data["block"].AsNumber(0.1));
    const Value* rows = nullptr;
    for (int z = 0; z < grid.depth; ++z) {
        const Value& layer = layers[static_cast<size_t>(z)];
        // Remembers the last layer that was written out, so several "same" in a row repeat that
        // one. If the first layer is "same", there is nothing to repeat and it stays empty.
        if (layer.AsText() != "same") rows = &layer;
        if (!rows) continue;
        // Rows are given from the top while y grows upward: with a height of 3 they land at 2, 1
        // and 0. A layer with fewer rows hangs from the top.
        int y = grid.height;
        for (const Value& row : rows->AsList()) {
            --y;
            for (size_t x = 0; x < row.AsText().size(); ++x) {
                const Color& color = colors[static_cast<uint8_t>(row.AsText()[x])];
                if (color.a > 0) grid.Set(static_cast<int>(x), y, z, color);
            }
        }
    }
    return grid;
}

const VoxelGrid::Block* VoxelGrid::At(int x, int y, int z) const {
    if (x < 0 || y < 0 || z < 0 || x >= width || y >= height || z >= depth) return nullptr;
    // x runs fastest, then y, then z. In a grid 4 wide and 3 high, (1, 2, 1) is at (1 * 3 + 2) * 4
    // + 1 = 21.
    return &blocks[(static_cast<size_t>(z) * height + y) * width + x];
}

void VoxelGrid::Set(int x, int y, int z, const Color& color, int part) {
    if (const Block* block = At(x, y, z)) *const_cast<Block*>(block) = {color, part};
}

// A negative part is what marks a place as empty; the colour no longer matters.
void VoxelGrid::Remove(int x, int y, int z) { Set(x, y, z, White, -1); }

bool VoxelGrid::Has(int x, int y, int z) const {
    const Block* block = At(x, y, z);
    return block && block->part >= 0;
}

int VoxelGrid::Count() const {
    return static_cast<int>(
        std::count_if(blocks.begin(), blocks.end(), [](auto& block) { return block.part >= 0; }));
}

MeshPointer VoxelGrid::Build(Vec3* center) const {
    struct Side {
        int x, y, z;
        Vec3 corners[4];
    };
    // The step to the neighbour, and the corners of that face in a block of size 1. Their order
    // makes the normal point to the neighbour, so it must not change.
    static const Side sides[] = {
        {-1, 0, 0, {{0, 0, 1}, {0, 0, 0}, {0, 1, 0}, {0, 1, 1}}},
        {1, 0, 0, {{1, 0, 0}, {1, 0, 1}, {1, 1, 1}, {1, 1, 0}}},
        {0, -1, 0, {{0, 0, 1}, {1, 0, 1}, {1, 0, 0}, {0, 0, 0}}},
        {0, 1, 0, {{0, 1, 0}, {1, 1, 0}, {1, 1, 1}, {0, 1, 1}}},
        {0, 0, -1, {{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}}},
        {0, 0, 1, {{1, 0, 1}, {0, 0, 1}, {0, 1, 1}, {1, 1, 1}}},
    };
    MeshBuilder builder;
    for (int z = 0; z < depth; ++z) {
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                const Block* block = At(x, y, z);
                if (block->part < 0) continue;
                builder.color = block->color;
                builder.part = block->part;
                for (const Side& side : sides) {
                    // Places outside the grid count as empty, so the border gets faces, as do
                    // closed hollows inside. Two blocks side by side give 10 faces instead of 12,
                    // even if their materials differ.
                    if (Has(x + side.x, y + side.y, z + side.z)) continue;
                    Vec3 place(x, y, z), corners[4];
                    for (int i = 0; i < 4; ++i) corners[i] = (place + side.corners[i]) * blockSize;
                    builder.Quad(corners[0], corners[1], corners[2], corners[3]);
                }
            }
        }
    }
    // Must come after the last face and before Build. Full blocks of 0.1 in a grid of 5 by 3 by 1
    // have their middle at (0.25, 0.15, 0.05).
    Vec3 middle = builder.Center();
    if (center) *center = middle;
    return builder.Build();
}
