/*
 * Packs small pictures onto shelves, rows in a texture 2048 texels wide, and keeps a copy of all
 * pixels in memory. Add finds or opens a shelf, writes the framed picture into the copy, then
 * updates the texture or, when there is none, uploads the whole copy. Growing and clearing drop
 * the texture, so the next Add makes it anew. An Add that finds no room sets a flag that refuses
 * all others until the atlas is cleared.
 */
#include "engine/ui/drawing/Atlas.h"

#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cstring>

Atlas::Atlas(int bytesPerPixel) : bytes(bytesPerPixel) {}
Atlas::~Atlas() = default;

// The picture with a frame of one pixel: colours go on beyond their edge, so that a stretched picture does
// not fade there; around glyphs it is empty.
std::vector<uint8_t> Atlas::Frame(int width, int rows, const uint8_t* source) const {
    std::vector<uint8_t> framed(static_cast<size_t>((width + 2) * (rows + 2) * bytes));
    for (int y = -1; y <= rows; ++y) {
        for (int x = -1; x <= width; ++x) {
            bool isInside = x >= 0 && y >= 0 && x < width && y < rows;
            // The vector starts out as zeros, so skipping the frame leaves it empty.
            if (bytes == 1 && !isInside) continue;
            int from = std::clamp(y, 0, rows - 1) * width + std::clamp(x, 0, width - 1);
            std::memcpy(&framed[static_cast<size_t>(((y + 1) * (width + 2) + x + 1) * bytes)],
                        source + from * bytes, static_cast<size_t>(bytes));
        }
    }
    return framed;
}

bool Atlas::Add(int width, int rows, const uint8_t* source, Place& place) {
    int wide = width + 2, tall = rows + 2;
    // A picture too large for any shelf fails alone, without the flag that empties the atlas.
    if (wide > Side || tall > Side || overflow) return false;
    // A shelf that is not much too high, else a new one.
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        // A picture 20 rows tall takes shelves of 20 to 27 rows.
        bool fits = shelf.height >= tall && shelf.height <= tall + tall / 4 + 2 && shelf.used + wide <= Side;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        if (top + tall > height && !Grow(top + tall)) {
            overflow = true;
            return false;
        }
        best = &shelves.emplace_back(Shelf{top, tall, 0});
        top += tall;
    }
    int x = best->used, y = best->y;
    best->used += wide;
    place = {x + 1, y + 1, width, rows};
    std::vector<uint8_t> framed = Frame(width, rows, source);
    for (int row = 0; row < tall; ++row) {
        std::memcpy(&pixels[static_cast<size_t>(((y + row) * Side + x) * bytes)],
                    &framed[static_cast<size_t>(row * wide * bytes)], static_cast<size_t>(wide * bytes));
    }
    if (!texture) {
        Upload();
    } else if (bytes == 1) {
        texture->Update(x, y, wide, tall, framed.data());
    } else {
        texture->Update(x, y, Picture{wide, tall, std::move(framed)});
    }
    return true;
}

bool Atlas::Grow(int wanted) {
    int next = std::max(height, 256);
    while (next < wanted) next *= 2;
    // Heights double from 256 up to 4096.
    if (next > Side * 2) return false;
    height = next;
    // The width is fixed, so new rows join at the end and places given out before stay valid.
    pixels.resize(static_cast<size_t>(Side * height * bytes));
    texture.reset();
    return true;
}

void Atlas::Upload() {
    if (bytes == 1) {
        texture = std::make_unique<Texture>(Side, height, pixels.data());
    } else {
        texture = std::make_unique<Texture>(Picture{Side, height, pixels});
    }
}

void Atlas::BeginFrame() {
    if (overflow) Clear();
}

void Atlas::Clear() {
    // Graphic::Paint compares this number and rebuilds meshes that hold void places.
    ++generation;
    overflow = false;
    height = top = 0;
    shelves.clear();
    pixels.clear();
    texture.reset();
}
