/*
 * Collects the texts on the screen canvases together with the faults that make them hard to read.
 * ScreenText::All walks the elements of each canvas, numbers the graphics that count in one
 * running order and sorts them into labels and plates. Measure judges a label by itself. IsHidden
 * then drops covered texts, and CheckNeighbours compares the rest, taking a higher number as lying
 * in front. Boxes are compared in pixels, so tolerances in canvas units are multiplied by
 * Canvas::ScaleFactor() first.
 */
#include "devtools/screens/ScreenText.h"

#include "engine/data/Format.h"
#include "engine/data/Language.h"
#include "engine/data/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UITree.h"
#include "engine/ui/controls/DropDown.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/Alignment.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/drawing/RawImage.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/Label.h"
#include "ui/framework/BaseUIForm.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <regex>

namespace {

constexpr float Slack = 3;   // canvas units that nobody notices

using Element = UITree::Element;

// A panel, a button or an icon.
struct Plate {
    // From the same counter as the order of texts, so the two can be compared. It starts at 1,
    // which leaves 0 to mean "nothing behind".
    size_t order;
    const SceneObject* object;
    Box box;
};

struct Sighting : ScreenText {
    size_t order = 0;
    Box seen;   // the ink that no mask cuts off
};

// Allows for the slack: at a scale factor of 2, the inner box may stick out by 6 pixels. Two
// opposite corners are enough because boxes are parallel to the axes.
bool Holds(const Box& outer, const Box& inner) {
    Box room = outer.Grown(Slack * Canvas::ScaleFactor());
    return room.Contains(inner.low) && room.Contains(inner.high);
}

// The common part is shrunk by the slack, so boxes that merely touch or share a thin strip don't
// overlap.
bool Overlap(const Box& a, const Box& b) {
    return !a.Common(b).Grown(-Slack * Canvas::ScaleFactor()).IsEmpty();
}

Box MaskOf(const Element& element) {
    return {element.clip.center - element.clip.half, element.clip.center + element.clip.half};
}

// --- One text by itself

Vec2 SizeAt(const Label& label, float scale, const Vec2& box) {
    // Measures at the full font size, so the wrapping width must be scaled the other way: at scale
    // 0.5, a box 200 wide wraps at 400, and the result is halved.
    return label.MeasureText(label.wrap ? box.x / scale : 0) * scale;
}

// Tries sizes in steps of 0.5 until the text fits or shrinkTo is reached, which is then used even
// if the text is still too large. A label of size 30 that first fits at 24 gives 0.8; without
// shrinkTo the result is 1.
float ShrunkScale(const Label& label, const Vec2& box) {
    float size = label.size;
    for (; label.shrinkTo > 0 && size > label.shrinkTo; size = std::max(size - 0.5f, label.shrinkTo)) {
        Vec2 needed = SizeAt(label, size / label.size, box);
        if (needed.x <= box.x + 0.5f && needed.y <= box.y + 0.5f) break;
    }
    return size / label.size;
}

void CheckWording(Sighting& text) {
    // The first pattern takes dotted names such as "Menu.Start" but not a sentence that ends in a
    // dot. The second finds "{0}", "{1:D4}", colour and size tags, and a backslash followed by n.
    static const std::regex key(R"(^[A-Z]\w+(\.\w+)+$)"), leftOver(R"(\{\d[^}]*\}|</?(color|size)|\\n)");
    std::u32string characters;
    // Tags are read first, so a tag that is still among these characters was not understood as
    // one.
    for (const TextCharacter& character : ReadTags(text.label->Text(), 1, text.label->tags))
        characters += character.code;
    std::string shown = Text::FromCharacters(characters);
    if (std::regex_match(shown, key)) text.faults.push_back("is a key");
    if (std::regex_search(shown, leftOver)) text.faults.push_back("shows a placeholder or a tag");
    auto isChinese = [](char32_t code) { return code >= 0x4E00 && code < 0xA000; };
    bool mayBeForeign = !text.label->tags || text.label->object->GetAbove<DropDown>();   // names, languages
    if (Language::Current() == "en" && !mayBeForeign && std::ranges::any_of(characters, isChinese))
        text.faults.push_back("is not translated");
    // FreeType gives glyph index 0 for a character that the face lacks. Spaces and control
    // characters need no glyph and are passed over.
    auto isMissing = [](char32_t code) {
        return code > ' ' && !FT_Get_Char_Index(Font::Regular().Face(), code);
    };
    if (std::ranges::any_of(characters, isMissing))
        text.faults.push_back("has a character that the font lacks");
}

Sighting Measure(Label& label, const Element& element) {
    Sighting text;
    text.label = &label;
    const Rect& rect = label.GetRect();
    Vec2 box = element.box.Size();
    float scale = ShrunkScale(label, box), size = label.size * scale;
    Vec2 needed = SizeAt(label, scale, box), alignment = ReadAlignment(label.align);
    // Alignment shares out the spare room, with y turned round: a text 40 high in a box of 100
    // with alignment.y 0 starts 60 above the low edge. For a text larger than its box the room is
    // negative, and the same sum spreads the overhang.
    Vec2 low = element.box.low + (box - needed) * Vec2(alignment.x, 1 - alignment.y);
    Vec2 leading{0, size * (Font::LineHeight - 0.9f) / 2};
    text.ink.low = text.ink.high = rect.ToScreen(low + leading);
    text.ink.Include(rect.ToScreen(low + needed - leading));
    // Both boxes are needed: ink shows whether something is cut off, seen is what the player can
    // compare with other graphics.
    text.seen = text.ink.Common(MaskOf(element));

    // Sends a stretch as long as the font size through the rectangle's transform, so scaling by
    // parents counts too. The limit works out at 25.4 canvas units.
    float shownSize = glm::length(rect.ToScreen({0, size}) - rect.ScreenPosition()) / Canvas::ScaleFactor();
    if (shownSize < ScreenText::SmallestSize - 0.6f)
        text.faults.push_back(Format("is too small ({0:F0})", shownSize));
    // Compares with the height without wrapping, so line breaks written in the text itself don't
    // count as wrapped lines.
    bool hasWrapped = needed.y > label.MeasureText().y * scale + 1;
    if (hasWrapped && needed.y - 2 * leading.y > box.y + Slack)
        text.faults.push_back("has more lines than its box holds");

    // What scrolls may be cut off in that direction.
    Box kept = text.ink;
    if (Ref<ScrollView> list = label.object->GetAbove<ScrollView>()) {
        int axis = list->vertical ? 1 : 0;
        kept.low[axis] = text.seen.low[axis], kept.high[axis] = text.seen.high[axis];
    }
    // Tests the ink, since the seen part lies within the mask by construction. The screen test
    // below uses the seen part, so ink that a mask has already removed can't leave the screen.
    if (!Holds(MaskOf(element), kept)) text.faults.push_back("is cut off");
    if (!Holds({Vec2(0), Canvas::ScreenSize()}, text.seen)) text.faults.push_back("leaves the screen");
    CheckWording(text);
    return text;
}

// --- Among the others

bool IsHidden(const Sighting& text, const std::vector<Plate>& plates) {
    // A text wholly cut off by its mask has an empty seen box and is hidden by the first test.
    // Otherwise one single plate in front must cover it; several that do so together don't count.
    return !Overlap(text.seen, {Vec2(0), Canvas::ScreenSize()}) ||
           std::ranges::any_of(plates, [&](const Plate& plate) {
               return plate.order > text.order && Holds(plate.box, text.seen);
           });
}

// What lies behind a panel that the text stands on is no matter to it.
size_t GroundOf(const Sighting& text, const std::vector<Plate>& plates) {
    // Plates are stored in rising order, so the last match is the frontmost one that holds the
    // text.
    size_t ground = 0;
    for (const Plate& plate : plates) {
        if (plate.order < text.order && Holds(plate.box, text.seen)) ground = plate.order;
    }
    return ground;
}

// Pop-ups, markers and coins come over other forms by design.
bool AreOfOneForm(const SceneObject& a, const SceneObject& b) {
    return a.GetAbove<BaseUIForm>() == b.GetAbove<BaseUIForm>() &&
           a.GetAbove<Canvas>() == b.GetAbove<Canvas>();
}

void CheckNeighbours(Sighting& text, const std::vector<Sighting>& texts, const std::vector<Plate>& plates) {
    size_t ground = GroundOf(text, plates);
    for (const Plate& plate : plates) {
        // Plates between the ground and the text don't hold it, and those in front that do have
        // hidden it already. What is left overlaps only in part.
        if (plate.order > ground && Overlap(plate.box, text.seen) &&
            AreOfOneForm(*plate.object, *text.label->object))
            text.faults.push_back("crosses the edge of " + plate.object->Name());
    }
    for (const Sighting& other : texts) {
        // Only the later text of a pair reports the overlap, so it is not named twice.
        if (other.order > ground && other.order < text.order && Overlap(other.seen, text.seen))
            text.faults.push_back("overlaps the text " + other.label->object->Name());
    }
}

}   // namespace

std::vector<ScreenText> ScreenText::All(const std::function<bool(const Graphic&)>& counts) {
    constexpr float Solid = 0.5f;
    std::vector<Sighting> texts;
    std::vector<Plate> plates;
    size_t order = 0;
    for (Canvas* canvas : Canvas::All()) {
        if (canvas->world) continue;
        for (const Element& element : canvas->Tree().Elements()) {
            Graphic* graphic = element.graphic.Get();
            if (!graphic || !graphic->IsRunning() || element.alpha * graphic->color.a < Solid) continue;
            // Called for labels and plates alike, before they are told apart. ScreenCheck notes
            // places in this call, so a graphic skipped above as faded has no earlier place when
            // it returns.
            if (!counts(*graphic)) continue;
            ++order;
            if (auto* label = CastComponent<Label>(graphic)) {
                if (Text::Trim(label->Text()).empty()) continue;
                texts.emplace_back(Measure(*label, element)).order = order;
            } else if (CastComponent<Image>(graphic) || CastComponent<RawImage>(graphic)) {
                plates.push_back(
                    {order, graphic->object, graphic->GetRect().ScreenBox().Common(MaskOf(element))});
            }
        }
    }
    // Has to come before the neighbours are compared, or visible texts would be blamed for
    // overlapping covered ones.
    std::erase_if(texts, [&](const Sighting& text) { return IsHidden(text, plates); });
    for (Sighting& text : texts) CheckNeighbours(text, texts, plates);
    return {texts.begin(), texts.end()};
}
