#pragma once

#include "engine/Color.h"
#include "engine/ui/Box.h"

#include <memory>
#include <vector>

class Texture;

// The triangles of one graphic, in canvas units from its rectangle's pivot. Colours are multiplied with
// the graphic's own.
class UIMesh {
public:
    // Where a corner gets its look from besides its colour. Places in the texture are texels for sprites
    // and glyphs, and parts of its size for the picture.
    enum class From : uint8_t { Color, Sprites, Glyphs, Picture };
    struct Corner {
        Vec2 place{0};
        Color color = White;
        Vec2 texture{0};
        From from = From::Color;
        bool isTinted = true;   // by the graphic's colour; its alpha always counts
    };

    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;   // three corners each
    std::shared_ptr<Texture> picture;

    void Clear();
    int Add(const Vec2& place, const Color& color = White);
    void Triangle(int a, int b, int c);
    void AddBox(const Box& place, const Color& color = White);
    // `texture` gives the lower left corner's place first, then the upper right one's.
    void AddBox(const Box& place, const Box& texture, From from, const Color& color = White,
                bool isTinted = true);
    // A convex shape.
    void AddShape(const std::vector<Corner>& outline);

    // Cuts away what lies behind the line through `point`; `inward` shows to the side that stays.
    static void Cut(std::vector<Corner>& outline, const Vec2& point, const Vec2& inward);
};
