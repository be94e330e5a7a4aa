#include "engine/ui/drawing/Atlas.h"

#include "engine/Log.h"
#include "engine/graphics/Texture.h"

#include <cstring>

Atlas::Atlas(int bytesPerPixel) : bytes(bytesPerPixel) {}
Atlas::~Atlas() = default;

bool Atlas::Add(int width, int rows, const uint8_t* source, Place& place) {
    if (width + 2 > Side || rows + 2 > Side || overflow) return false;
    int tall = rows + 1, wide = width + 1;
    // A shelf that is not much too high, else a new one.
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        bool fits = shelf.height >= tall && shelf.height <= tall + tall / 4 + 2 && shelf.used + wide <= Side;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        if (top + tall + 1 > height && !Grow(top + tall + 1)) {
            overflow = true;
            return false;
        }
        best = &shelves.emplace_back(Shelf{top + 1, tall, 1});
        top += tall;
    }
    place = {best->used, best->y, width, rows};
    best->used += wide;
    for (int y = 0; y < rows; ++y) {
        std::memcpy(&pixels[static_cast<size_t>(((place.y + y) * Side + place.x) * bytes)],
                    source + static_cast<size_t>(y * width * bytes), static_cast<size_t>(width * bytes));
    }
    if (!texture) {
        Upload({0, 0, Side, height});
    } else if (bytes == 1) {
        texture->Update(place.x, place.y, width, rows, source);
    } else {
        size_t size = size_t(4) * static_cast<size_t>(width) * static_cast<size_t>(rows);
        texture->Update(place.x, place.y, Picture{width, rows, {source, source + size}});
    }
    return true;
}

bool Atlas::Grow(int wanted) {
    int next = std::max(height, 256);
    while (next < wanted) next *= 2;
    if (next > Side * 2) return false;
    height = next;
    pixels.resize(static_cast<size_t>(Side * height * bytes));
    texture.reset();
    return true;
}

void Atlas::Upload(const Place& all) {
    if (bytes == 1) {
        texture = std::make_unique<Texture>(all.width, all.height, pixels.data());
    } else {
        texture = std::make_unique<Texture>(Picture{all.width, all.height, pixels});
    }
}

void Atlas::BeginFrame() {
    if (overflow) Clear();
}

void Atlas::Clear() {
    ++generation;
    overflow = false;
    height = top = 0;
    shelves.clear();
    pixels.clear();
    texture.reset();
}
