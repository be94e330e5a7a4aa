#include "engine/ui/text/Typesetter.h"

#include "engine/ui/text/Font.h"
#include "engine/ui/text/LineBreaks.h"

#include <algorithm>

Typesetter::Typesetter(const std::vector<TextCharacter>& characters, const Font& font, float width,
                       float lineSpacing, float scale)
    : characters(characters), font(font), spacing(lineSpacing), scale(scale) {
    lines.push_back({});
    constexpr size_t none = SIZE_MAX;
    size_t breakAt = none;   // the last place in this line where it may end
    float pen = 0;
    for (size_t i = 0; i < characters.size(); ++i) {
        char32_t code = characters[i].code;
        if (code == '\n') {
            EndLine(i);
            lines.push_back({i + 1, 0});
            pen = 0;
            breakAt = none;
            continue;
        }
        bool isFirst = i == lines.back().first;
        if (!isFirst && MayBreakBetween(characters[i - 1].code, code)) breakAt = i;
        float advance = Advance(i);
        if (width > 0 && !isFirst && !IsBlank(code) && pen + advance > width + 0.01f) {
            // A word that is too long by itself breaks anywhere.
            size_t next = breakAt == none ? i : breakAt;
            EndLine(next);
            lines.push_back({next, 0});
            breakAt = none;
            pen = 0;
            for (size_t moved = next; moved < i; ++moved) pen += Advance(moved);
        }
        pen += advance;
    }
    EndLine(characters.size());
}

float Typesetter::Advance(size_t index) const {
    const TextCharacter& character = characters[index];
    const Font& face = character.isLatin ? font.Latin() : font;
    return face.Advance(character.code == '\t' ? ' ' : character.code) * character.size * scale;
}

void Typesetter::EndLine(size_t end) {
    Line& line = lines.back();
    line.end = end;
    size_t last = end;
    while (last > line.first && IsBlank(characters[last - 1].code)) --last;
    for (size_t i = line.first; i < last; ++i) line.width += Advance(i);
    // An empty line is as high as the text around it.
    size_t from = line.first, to = end;
    if (from == to) from = from > 0 ? from - 1 : 0, to = std::min(from + 1, characters.size());
    for (size_t i = from; i < to; ++i) line.height = std::max(line.height, characters[i].size * scale);
    line.height *= Font::LineHeight * (lines.size() > 1 ? spacing : 1);
    size = {std::max(size.x, line.width), size.y + line.height};
}

std::vector<Typesetter::Glyph> Typesetter::Place(float alignment, float boxWidth) const {
    std::vector<Glyph> glyphs;
    glyphs.reserve(characters.size());
    float top = 0;
    for (const Line& line : lines) {
        float largest = 0;
        for (size_t i = line.first; i < line.end; ++i)
            largest = std::max(largest, characters[i].size * scale);
        Vec2 pen{(boxWidth - line.width) * alignment, top - line.height * 0.5f - Font::Middle * largest};
        for (size_t i = line.first; i < line.end; ++i) {
            glyphs.push_back({&characters[i], pen});
            pen.x += Advance(i);
        }
        top -= line.height;
    }
    return glyphs;
}
