/*
 * Turns a text into styled characters, sets them in lines and builds boxes that show glyphs of the
 * atlas. Text looks up the key, Read parses the result when the text or the style has changed, and
 * Set arranges the characters for one box. Build and CaretPlace take their pens from that setting,
 * so caret and glyphs agree. The derived values are mutable and refreshed on demand, so Read must
 * come before any use of the characters.
 */
#include "engine/ui/text/Label.h"

#include "engine/data/Text.h"
#include "engine/ui/UI.h"
#include "engine/ui/drawing/Alignment.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "engine/ui/text/Typesetter.h"

REGISTER_COMPONENT(Label) {
    Field("size", &Label::size);
    Field("align", &Label::align);
    Field("lineSpacing", &Label::lineSpacing);
    Field("bold", &Label::bold);
    Field("wrap", &Label::wrap);
    Field("tags", &Label::tags);
    Field("shrinkTo", &Label::shrinkTo);
    Field("outline", &Label::outline);
    Field("outlineColor", &Label::outlineColor);
    Field("fit", &Label::fit);
    Property("text", &Label::Text, &Label::SetText);
    Property("key", &Label::Key, &Label::SetKey);
}

// A text as it stands in a box of a certain size.
struct Label::Setting {
    Typesetter lines;
    Vec2 alignment;   // 0 to 1, from the left and from the top
    float scale;
    Vec2 box;

    // The upper edge of the text, with y upward from the top of the box: 40 high in a box of 100,
    // centred, gives -30. Text taller than the box gives a value above 0 unless it stands at the
    // top.
    float Top() const { return -(box.y - lines.Size().y) * alignment.y; }
};

// --- What it says

const std::string& Label::Text() const {
    if (!key.empty() && language != UI::LanguageVersion()) {
        language = UI::LanguageVersion();
        text = UI::TextOf(key);
        isRead = false;
    }
    return text;
}

void Label::SetText(const std::string& value) {
    // With a key set, even an equal text goes on, because the key must be dropped or a change of
    // language would replace the text.
    if (key.empty() && text == value) return;
    key.clear();
    text = value;
    isRead = false;
    shown = -1;
}

void Label::SetForeignText(const std::string& value, int most) {
    std::u32string line = Text::Characters(value);
    // Cut after decoding, so the limit counts characters and never splits one.
    if (most > 0 && line.size() > static_cast<size_t>(most)) line.resize(static_cast<size_t>(most));
    for (char32_t& character : line) {
        if (character < ' ' || character == 0x2028 || character == 0x2029) character = ' ';
    }
    // These stay off for later texts as well, until they are set again.
    tags = false;
    wrap = false;
    SetText(Text::FromCharacters(line));
}

void Label::SetKey(const std::string& value) {
    if (key == value) return;
    key = value;
    // The text isn't fetched here: Text does so when it finds that the version differs. An empty
    // key leaves the last text in place.
    language = 0;
    shown = -1;
}

void Label::Read() const {
    Text();
    // Only the TextStyle part is compared, which is how direct changes to its public fields are
    // noticed.
    if (isRead && readWith == *this) return;
    isRead = true;
    readWith = *this;
    measuredWidth.reset();
    characters = ReadTags(text, size, tags);
    const_cast<Label*>(this)->Rebuild();
}

// --- Measures

static const Font& FontOf(const TextStyle& style) { return style.bold ? Font::Bold() : Font::Regular(); }

Vec2 Label::MeasureText(float width) const {
    Read();
    // An empty optional differs from every width, so the first call after Read has parsed anew
    // measures. One width is remembered at a time, at full size without shrinking.
    if (measuredWidth != width) {   // some are arranged anew in each frame
        measured = Typesetter(characters, FontOf(*this), width, lineSpacing).Size();
        measuredWidth = width;
    }
    return measured;
}

// The largest scale of the font sizes at which the text fits, but none below `shrinkTo`.
float Label::ScaleFor(const Vec2& box) const {
    if (shrinkTo <= 0 || shrinkTo >= size) return 1;
    auto fits = [&](float scale) {
        Vec2 needed = Typesetter(characters, FontOf(*this), wrap ? box.x : 0, lineSpacing, scale).Size();
        return needed.x <= box.x + 0.5f && needed.y <= box.y + 0.5f;
    };
    if (fits(1)) return 1;
    float low = shrinkTo / size, high = 1;
    // Seven halvings leave 1/128 of the range: from 40 down to 20, that is about 0.16 of font
    // size. The result is the last scale that fitted, or the lower limit, at which the text may
    // still be too large.
    for (int i = 0; i < 7; ++i) {
        float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return low;
}

Label::Setting Label::Set(const Vec2& box) const {
    Read();
    float scale = ScaleFor(box);
    return {Typesetter(characters, FontOf(*this), wrap ? box.x : 0, lineSpacing, scale), ReadAlignment(align),
            scale, box};
}

Vec2 Label::CaretPlace(int index) const {
    Box box = GetRect().LocalBox();
    Setting setting = Set(box.Size());
    std::vector<Typesetter::Glyph> glyphs = setting.lines.Place(setting.alignment.x, box.Size().x);
    // In an empty text, the middle of the line that would be there.
    Vec2 place{box.Size().x * setting.alignment.x, size * Font::LineHeight * (setting.alignment.y - 0.5f)};
    // An index at or past the end puts the caret behind the last glyph, a negative one before the
    // first.
    size_t at = static_cast<size_t>(std::clamp(index, 0, static_cast<int>(characters.size())));
    if (at < glyphs.size()) {
        // The pen lies on the baseline, so this lifts the place to the middle of the line.
        place = glyphs[at].pen + Vec2(0, Font::Middle * size * setting.scale);
    } else if (!glyphs.empty()) {
        const Typesetter::Glyph& last = glyphs.back();
        float advance = FontOf(*this).Advance(last.character->code) * last.character->size * setting.scale;
        place = last.pen + Vec2(advance, Font::Middle * size * setting.scale);
    }
    return Vec2(box.low.x, box.high.y) + Vec2(0, setting.Top()) + place;
}

bool Label::Arrange(Rect& rect) {
    Read();
    if (fit == Fit::None) return false;
    // A width is given only when the height alone follows and lines may wrap; otherwise the text
    // breaks only at its own line breaks. Rounding up below keeps the rectangle from being
    // narrower than its text.
    Vec2 needed = MeasureText(fit == Fit::Height && wrap ? rect.Size().x : 0);
    return Resize(rect, fit, std::ceil(needed.x), std::ceil(needed.y));
}

// --- Typing

void Label::ShowCharacters(int count) {
    if (shown == count) return;
    shown = count;
    Rebuild();
}

int Label::CountCharacters() const {
    Read();
    return static_cast<int>(characters.size());
}

Routine Label::Type(std::string value, TypingPace pace) {
    SetText(value);
    // Comes after SetText, which would show everything again.
    ShowCharacters(0);
    auto now = [&] { return pace.isReal ? Time::Real() : Time::Now(); };
    // The moments are added up, so that short waits do not grow to whole frames.
    double moment = now();
    // A list of its own, since the label's characters may be read anew during the waits.
    std::vector<TextCharacter> typed = ReadTags(value, size, tags);
    for (size_t i = 0; i < typed.size(); ++i) {
        char32_t code = typed[i].code;
        // Characters below 128 take half the time: 0.025 of 0.05 seconds. With frames of 0.05
        // seconds, two of them appear in one frame.
        moment += code == '\n' ? pace.line : code < 128 ? pace.character * 0.5f : pace.character;
        while (!Time::HasCome(now(), moment)) co_await NextFrame();
        if (text != value) co_return;   // somebody has set another one
        ShowCharacters(static_cast<int>(i) + 1);
        if (pace.onTyped) pace.onTyped(code);
    }
    ShowCharacters(-1);
}

// --- Picture

void Label::Build(UIMesh& mesh, const Box& box, float pixels) {
    Setting setting = Set(box.Size());
    const Font& font = FontOf(*this);
    std::vector<Typesetter::Glyph> glyphs = setting.lines.Place(setting.alignment.x, box.Size().x);
    // Cut only after all glyphs have been placed, so typed characters don't move as more appear.
    if (shown >= 0 && glyphs.size() > static_cast<size_t>(shown)) glyphs.resize(static_cast<size_t>(shown));

    constexpr float largest = 256;     // larger glyphs are stretched
    constexpr float exactBelow = 40;   // smaller ones are drawn for quarters of a pixel, for even spacing
    auto draw = [&](float fat, const Color& color, bool usesTags) {
        for (const Typesetter::Glyph& glyph : glyphs) {
            float wanted = glyph.character->size * setting.scale * pixels;
            // At 512 wanted pixels the glyph is drawn at 256 and stretched by 2. The outline is
            // divided by the stretch for the same reason, or it would come out twice as fat.
            float drawn = std::min(wanted, largest), stretch = wanted / drawn;
            // Pens count from the top of the box; adding its height makes them count from the
            // lower left corner, as the areas below do.
            Vec2 pen = (glyph.pen + Vec2(0, box.Size().y + setting.Top())) * pixels;
            // Rounded to quarters first: then the whole part and the rest agree.
            pen = {drawn < exactBelow ? std::round(pen.x * 4) / 4 : std::round(pen.x), std::round(pen.y)};
            float whole = std::floor(pen.x);
            const GlyphImage* image =
                FindGlyph(glyph.character->isLatin ? font.Latin() : font, glyph.character->code, drawn,
                          pen.x - whole, fat * pixels / stretch);
            // Nothing to draw for a space, and a glyph that found no room is left out this time.
            if (!image) continue;
            const Atlas::Place& place = image->place;
            Vec2 corner = Vec2(whole, pen.y) + Vec2(image->left, image->top - place.height) * stretch;
            Box area{box.low + corner / pixels,
                     box.low + (corner + Vec2(place.width, place.height) * stretch) / pixels};
            Box texels{{place.x, place.y + place.height}, {place.x + place.width, place.y}};
            // The outline pass ignores colour tags, so the outline has one colour throughout.
            bool isTagged = usesTags && glyph.character->isTinted;
            mesh.AddBox(area, texels, UIMesh::From::Glyphs, isTagged ? glyph.character->color : color,
                        usesTags && !isTagged);
        }
    };
    // All outlines go in before the first glyph, so a fat neighbour doesn't cover a letter. Their
    // width shrinks along with the text.
    if (outline > 0) draw(outline * setting.scale, outlineColor, false);
    draw(0, White, true);
}
