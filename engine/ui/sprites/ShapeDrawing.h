#pragma once

#include "engine/Color.h"
#include "engine/Convert.h"
#include "engine/Math.h"
#include "engine/graphics/Picture.h"

#include <string>
#include <vector>

// One colour, or several that follow each other: ["white", "uiAccent"].
struct ShapePaint {
    std::vector<Color> colors;
};
DECLARE_CONVERTER(ShapePaint);

// One number for all corners, or [top left, top right, bottom right, bottom left].
struct CornerSizes {
    float sizes[4] = {0, 0, 0, 0};
};
DECLARE_CONVERTER(CornerSizes);

// A shape of a drawn sprite. Places are in the sprite's own size, from its upper left corner. One of the
// first group says what it is.
struct SpriteShape {
    Vec4 box{0};                 // [x, y, width, height]
    Vec3 circle{0};              // [x, y, radius]
    std::vector<float> arc;      // [x, y, radius, from, to]: degrees, clockwise from the top
    std::vector<Vec2> line;      // open
    std::vector<Vec2> polygon;   // closed
    std::string path;            // "M 10 10 L 20 30 C ... Z", the letters of SVG except arcs
    std::string text;            // letters around `at`
    std::string use;             // another sprite, drawn over the whole size; its white takes `fill`

    CornerSizes radius, cut;   // of a box: round corners, or cut ones
    Vec2 at{0};
    float size = 32;   // of the font

    ShapePaint fill, stroke;
    float width = 2;   // of the stroke
    float angle = 0;   // the colours run from top to bottom, turned by this
    float blur = 0;    // softens it, for shadows and glows
    float opacity = 1;
    Vec2 move{0};
    float turn = 0;   // degrees, clockwise about the sprite's middle
};

// Draws the shapes over each other, each colour premultiplied with its alpha.
Picture DrawShapes(const std::vector<SpriteShape>& shapes, const Vec2& size, int width, int height);
