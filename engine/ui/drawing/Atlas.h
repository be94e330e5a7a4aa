#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class Texture;

// Many small pictures in one texture, so that a whole form can be drawn at once. It grows as needed; when
// even the largest one is full, everything is thrown out before the next frame and drawn anew.
class Atlas {
public:
    struct Place {
        int x = 0, y = 0, width = 0, height = 0;   // texels
    };

    explicit Atlas(int bytesPerPixel);
    ~Atlas();

    // False when all is full, for this frame.
    bool Add(int width, int height, const uint8_t* pixels, Place& place);
    const Texture* Get() const { return texture.get(); }
    int Width() const { return Side; }
    int Height() const { return height; }

    // Goes up when all places have become void.
    int Generation() const { return generation; }
    void BeginFrame();
    void Clear();

private:
    static constexpr int Side = 2048;
    struct Shelf {
        int y, height, used;
    };

    bool Grow(int wanted);
    void Upload();
    std::vector<uint8_t> Frame(int width, int height, const uint8_t* pixels) const;

    int bytes;
    int height = 0;
    int top = 0;   // the first row above all shelves
    int generation = 1;
    bool overflow = false;
    std::vector<Shelf> shelves;
    std::vector<uint8_t> pixels;   // a copy, for when the texture grows
    std::unique_ptr<Texture> texture;
};
