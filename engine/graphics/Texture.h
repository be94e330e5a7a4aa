#pragma once

#include "engine/graphics/Picture.h"

#include <memory>

// A picture on the graphics card, or one that is drawn into.
class Texture {
public:
    enum class Filter { Smooth, Sharp };

    explicit Texture(const Picture& picture, Filter filter = Filter::Smooth);
    // One byte a pixel, for glyphs and masks.
    Texture(int width, int height, const uint8_t* coverage);
    // A target for drawing, with depth.
    Texture(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    void Bind(int unit) const;
    void Update(int x, int y, int w, int h, const uint8_t* coverage);   // of a coverage texture
    void Update(int x, int y, const Picture& part);                     // of one made from a picture

    // Only for targets. Drawing goes here until another target is chosen.
    void DrawInto() const;
    Picture Read() const;

private:
    int width, height;
    unsigned texture = 0, framebuffer = 0, depth = 0;
};
