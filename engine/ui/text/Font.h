#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

struct FT_FaceRec_;

// A typeface of the system with Chinese and Latin glyphs. Lengths are parts of the font size.
class Font {
public:
    static const Font& Regular();
    static const Font& Bold();
    // The same with narrow quotation marks.
    const Font& Latin() const;
    int Number() const { return number; }   // each font has its own

    float Advance(char32_t character) const;

    // Lines are this high at a line spacing of 1, and their middle lies this far above the baseline. Both
    // suit capitals and Chinese characters.
    static constexpr float LineHeight = 1.3f;
    static constexpr float Middle = 0.37f;

    struct Image {
        int width = 0, height = 0;
        int left = 0, top = 0;   // from the pen on the baseline to the upper left corner, upward
        std::vector<uint8_t> coverage;
    };
    // `shift` moves the glyph to the right by a part of a pixel, `outline` makes it fatter on all sides.
    Image Draw(char32_t character, float pixels, float shift, float outline) const;
    // Its shape, for pictures made of letters.
    FT_FaceRec_* Face() const { return face; }

private:
    explicit Font(const std::string& name);

    FT_FaceRec_* face = nullptr;
    int number;
    mutable std::unordered_map<char32_t, float> advances;
};
