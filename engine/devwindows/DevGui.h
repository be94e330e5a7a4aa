// What stands in developer windows. To be called inside the functions given to DevWindows::Add only.
//
// Windows, rows and the like last until the end of their block, so that a press may leave the function at
// once and a failure spoils nothing:
//
//     DevGui::Window window("CheatConsole");
//     DevGui::FontSize size(34);
//     for (Group& group : groups) {
//         if (!DevGui::Button(group.name, group.help)) continue;
//         Open(group);
//         return;
//     }
//
// Texts are shown as they are, but for colours: "<color=red>[Error]</color>", by name or as #RRGGBB.
#pragma once

#include "engine/Color.h"
#include "engine/Math.h"

#include <string>
#include <string_view>

namespace DevGui {

class Block {
public:
    Block(const Block&) = delete;
    Block& operator=(const Block&) = delete;

protected:
    Block() = default;
};

// Covers the whole screen. Windows with the same title are one.
class Window : Block {
public:
    explicit Window(const std::string& title);
    ~Window();
};

// The whole screen too, but with nothing in it except what is drawn; the game can be played below.
class Overlay : Block {
public:
    explicit Overlay(const std::string& name);
    ~Overlay();
};

// Takes the space that is left and scrolls what is longer, by wheel or at its bar.
class ScrollView : Block {
public:
    explicit ScrollView(const std::string& name);
    ~ScrollView();
};

// Side by side, and inside a row one below the other.
class Row : Block {
public:
    Row();
    ~Row();
};
class Column : Block {
public:
    Column();
    ~Column();
};

class TextColor : Block {
public:
    explicit TextColor(const Color& color);
    ~TextColor();
};
class FontSize : Block {
public:
    explicit FontSize(int pixels);
    ~FontSize();
};

// Widths are pixels; without one a thing is as wide as its text needs.
void Label(const std::string& text, float width = 0);
// True in the frame in which it is pressed.
bool Button(const std::string& text, const std::string& tooltip = {}, float width = 0);
// Changes `text` as the player types. True from when it is chosen until another field or button is, so
// that buttons with proposals can stand beside it.
bool TextField(const std::string& name, std::string& text, float width = 200);

void Space(float pixels);
void FlexibleSpace();   // in a row: what follows stands at the right edge

float TextWidth(const std::string& text);
// Of the button under the pointer, if it has been drawn since the last call.
std::string TakeTooltip();

// Anywhere on the screen, needs no window. The text's upper left corner, in pixels from the lower left one
// of the screen.
void LabelAt(const Vec2& place, const std::string& text, const Color& color = White, int fontSize = 18);

}   // namespace DevGui
