/*
 * Draws each glyph once for its font, size, phase and outline, and finds it again by a key packed
 * from these.
 */
#include "engine/ui/text/GlyphAtlas.h"

#include "engine/ui/text/Font.h"

#include <cmath>
#include <unordered_map>

Atlas& GlyphAtlas() {
    static Atlas atlas(1);
    return atlas;
}

const GlyphImage* FindGlyph(const Font& font, char32_t character, float pixels, float shift, float outline) {
    static std::unordered_map<uint64_t, GlyphImage> known;
    static int generation = 0;
    // Places from an earlier generation of the atlas no longer hold.
    if (generation != GlyphAtlas().Generation()) {
        generation = GlyphAtlas().Generation();
        known.clear();
    }
    constexpr float quarter = 0.25f;
    auto quarters = [](float length) { return static_cast<uint64_t>(std::lround(length * 4)); };
    uint64_t size = quarters(pixels), phase = quarters(shift) & 3, fat = quarters(outline);
    // The fields must not overlap: 21 bits for the character, 14 for the size (below 4096 pixels),
    // 2 for the phase, 13 for the outline, then the font.
    uint64_t key = uint64_t{character} | size << 21 | phase << 35 | fat << 37 | uint64_t(font.Number()) << 50;
    auto found = known.find(key);
    if (found == known.end()) {
        Font::Image drawn = font.Draw(character, static_cast<float>(size) * quarter,
                                      static_cast<float>(phase) * quarter, static_cast<float>(fat) * quarter);
        GlyphImage image{{}, drawn.left, drawn.top};
        if (drawn.width > 0 &&
            !GlyphAtlas().Add(drawn.width, drawn.height, drawn.coverage.data(), image.place)) {
            return nullptr;   // all full: tried again in the next frame
        }
        // Empty glyphs are stored too, with width 0, so a space isn't drawn again on each call.
        found = known.emplace(key, image).first;
    }
    return found->second.place.width > 0 ? &found->second : nullptr;
}
