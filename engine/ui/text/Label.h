#pragma once

#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/layouts/Arranger.h"
#include "engine/ui/text/TextTags.h"

#include <functional>
#include <optional>
#include <string>

// How a label sets its text. All of it may be changed at any time.
struct TextStyle {
    float size = 32;              // of the font
    std::string align = "left";   // "center", "top right" ...
    float lineSpacing = 1;
    bool bold = false;
    bool wrap = true;     // long lines break at the rectangle's side
    bool tags = true;     // <color=red>, <size=40> and their ends are read as such
    float shrinkTo = 0;   // the smallest size that text too large for the rectangle may get; 0: none
    float outline = 0;
    Color outlineColor = Black;
    Fit fit = Fit::None;   // sides of the rectangle that follow the text

    bool operator==(const TextStyle&) const = default;
};

// How long each character takes to be typed, in seconds.
struct TypingPace {
    float character = 0.05f;   // half of it for those of the ASCII table
    float line = 0.2f;         // a line break
    bool isReal = false;       // real time, for menus; otherwise scaled
    std::function<void(char32_t)> onTyped;
};

// A text on a canvas:
//
//     "Label": { "text": "Fight <color=red>now</color>", "size": 48, "align": "center" }
//
// With a `key` instead of a text it follows the language.
class Label : public Graphic, public Arranger, public TextStyle {
public:
    Label() { takesPointer = false; }

    const std::string& Text() const;
    void SetText(const std::string& value);
    // For what comes from outside: no tags, one line, and no more than `most` characters if that is given.
    void SetForeignText(const std::string& value, int most = 0);
    const std::string& Key() const { return key; }
    void SetKey(const std::string& value);

    // The size that the text needs, in lines no wider than `width`; 0 breaks only where the text does.
    Vec2 MeasureText(float width = 0) const;
    float TextWidth() const { return MeasureText().x; }
    // The place before a character, seen from the pivot: where a caret stands, at half its height.
    Vec2 CaretPlace(int index) const;

    // Shows only the first characters, tags not counted; -1 shows all.
    void ShowCharacters(int count);
    int CountCharacters() const;
    // Sets the text and shows one character after the other. Start it with StartRoutine.
    Routine Type(std::string value, TypingPace pace);

    void Build(UIMesh& mesh, const Box& box, float pixels) override;
    bool IsArranging() const override { return true; }
    bool Arrange(Rect& rect) override;

private:
    struct Setting;
    void Read() const;
    float ScaleFor(const Vec2& box) const;
    Setting Set(const Vec2& box) const;

    mutable std::string text;
    std::string key;
    int shown = -1;
    mutable int language = 0;
    mutable bool isRead = false;
    mutable TextStyle readWith;
    mutable std::optional<float> measuredWidth;   // for which `measured` holds
    mutable Vec2 measured{0};
    mutable std::vector<TextCharacter> characters;
};
