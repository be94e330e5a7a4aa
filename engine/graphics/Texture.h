#pragma once

#include "engine/graphics/Picture.h"

#include <memory>

// A picture on the graphics card, or one that is drawn into. Without a graphics context only the size is
// kept, and nothing is drawn.
class Texture {
public:
    enum class Filter { Smooth, Sharp };

    // A PNG or JPEG of the assets, read once for all that use it; the ending may be left out. A missing one
    // is logged once and gives an empty, fully transparent picture.
    static std::shared_ptr<Texture> Find(const std::string& path);

    explicit Texture(const Picture& picture, Filter filter = Filter::Smooth);
    // One byte a pixel, for glyphs and masks.
    Texture(int width, int height, const uint8_t* coverage);
    // A target for drawing, with depth.
    Texture(int width, int height);
    ~Texture();
    Texture(const Texture&) = delete;

    // The place (0, 0) is the upper left corner of a picture, but the lower left one of a target.
    int Width() const { return width; }
    int Height() const { return height; }
    void Bind(int unit) const;
    // Whether it goes on beyond its edges or keeps the colour of the edge, as at first. After Bind.
    void Repeat(bool repeats) const;
    void Update(int x, int y, int w, int h, const uint8_t* coverage);   // of a coverage texture
    void Update(int x, int y, const Picture& part);                     // of one made from a picture

    // Only for targets. Drawing goes here until another target is chosen.
    void DrawInto() const;
    Picture Read() const;
    bool IsTarget() const { return framebuffer != 0; }
    unsigned Framebuffer() const { return framebuffer; }

private:
    bool IsUsable() const;   // made in the present graphics context

    int width, height;
    int context;
    unsigned texture = 0, framebuffer = 0, depth = 0;
};
