#pragma once

#include "engine/Math.h"
#include "engine/ui/text/TextTags.h"

class Font;

// Characters set in lines, in canvas units. x goes to the right and y up from the upper left corner, so
// that all y are negative.
class Typesetter {
public:
    struct Glyph {
        const TextCharacter* character;
        Vec2 pen;   // on the baseline
    };
    struct Line {
        size_t first = 0, end = 0;   // characters
        float width = 0;             // without blanks at its end
        float height = 0;
    };

    // Breaks lines that would be wider than `width`; 0 never does. `scale` changes all font sizes.
    Typesetter(const std::vector<TextCharacter>& characters, const Font& font, float width, float lineSpacing,
               float scale = 1);

    const std::vector<Line>& Lines() const { return lines; }
    Vec2 Size() const { return size; }
    // With each line aligned: 0 left, 0.5 in the middle, 1 right of a box as wide as `boxWidth`.
    std::vector<Glyph> Place(float alignment, float boxWidth) const;

private:
    void EndLine(size_t end);
    float Advance(size_t index) const;

    const std::vector<TextCharacter>& characters;
    const Font& font;
    float spacing, scale;
    std::vector<Line> lines;
    Vec2 size{0};
};
