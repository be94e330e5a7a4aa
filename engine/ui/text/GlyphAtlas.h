#pragma once

#include "engine/ui/drawing/Atlas.h"

class Font;

// All glyphs that have been drawn, each for its size in pixels.
Atlas& GlyphAtlas();

struct GlyphImage {
    Atlas::Place place;
    int left = 0, top = 0;   // from the pen to the upper left corner, in pixels
};

// Draws it on first use. `pixels` is rounded to quarters and `shift`, the part of a pixel that the pen
// stands right of a whole one, too. Absent for empty glyphs such as spaces.
const GlyphImage* FindGlyph(const Font& font, char32_t character, float pixels, float shift, float outline);
