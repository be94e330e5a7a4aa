/*
 * Wraps ImGui's immediate mode in blocks that open in their constructor and close in their
 * destructor. Each block that arranges things pushes a Line onto a shared stack, and each item
 * calls PlaceNext first, which reads the top of that stack to decide between beside and below.
 * Blocks must therefore end in the reverse order of their beginning. Shown texts are also reported
 * to DevFonts, so that their letters get into the font. Tooltip, chosen field and measured widths
 * outlast the frame.
 */
#include "engine/devwindows/DevGui.h"

#include "engine/devwindows/DevFonts.h"
#include "engine/devwindows/DevSpots.h"

#include <imgui.h>

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

namespace DevGui {
namespace {

// How the next thing is placed: below the last one, or beside it.
struct Line {
    bool isRow = false;
    bool isEmpty = true;
    float flexibleFrom = 0;   // where the part behind a flexible space begins
    // Zero while the row has no flexible space; EndLine then measures nothing.
    ImGuiID flexibleId = 0;
};

// The innermost block is last. Empty outside of windows, where PlaceNext does nothing.
std::vector<Line> lines;
std::map<ImGuiID, float> flexibleWidths;   // of those parts, as measured in the last frame
std::map<std::string, int> drawnButtons;   // in this window: several may have one text
int flexibleSpaces = 0;                    // in this window
std::string tooltip;
// Name of the text field activated last; a pressed button clears it.
std::string chosenField;

void PlaceNext() {
    if (lines.empty()) return;
    if (lines.back().isRow && !lines.back().isEmpty) ImGui::SameLine();
    lines.back().isEmpty = false;
}

void BeginLine(bool isRow) {
    // Places the group within the outer line, so it has to come before the new line is pushed.
    PlaceNext();
    ImGui::BeginGroup();
    lines.push_back({isRow});
}

void EndLine() {
    ImGui::EndGroup();
    const Line& line = lines.back();
    // Right after EndGroup the last item is the whole group, so its right edge is where the
    // flexible part ends.
    if (line.flexibleId) flexibleWidths[line.flexibleId] = ImGui::GetItemRectMax().x - line.flexibleFrom;
    lines.pop_back();
}

void BeginScreen(const std::string& title, int flags) {
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
    DevFonts::Need(title);
    ImGui::Begin(title.c_str(), nullptr,
                 flags | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoCollapse |
                     ImGuiWindowFlags_NoBringToFrontOnFocus);
    lines.push_back({});
    // Counting starts anew with each window, so that the same button or space gets the same ImGui
    // id in every frame.
    drawnButtons.clear();
    flexibleSpaces = 0;
}

void EndScreen() {
    lines.pop_back();
    ImGui::End();
}

void CoverItem() {
    // ImGui reports the item drawn last, so this must directly follow the item that is meant.
    ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
    DevWindows::DevSpots::Add({low.x, low.y}, {high.x, high.y});
}

ImVec4 ToImGui(const Color& color) { return {color.r, color.g, color.b, color.a}; }

struct Piece {
    std::string text;
    Color color;
    bool isColored = false;
};

// Takes the color tags out of a text. What only looks like one stays.
std::vector<Piece> TakeApart(const std::string& text) {
    // The first piece is uncolored, so there is always one to append to.
    // "<color=red>[Error]</color> x" gives an empty piece, a red "[Error]" and an uncolored " x";
    // the empty one is dropped at the end.
    std::vector<Piece> pieces(1);
    size_t at = 0;
    while (at < text.size()) {
        constexpr std::string_view begin = "<color=", end = "</color>";
        Piece next;
        // Colors do not nest: an end tag leads back to uncolored text, and without an open color
        // it stays as text.
        if (text.compare(at, end.size(), end) == 0 && pieces.back().isColored) {
            at += end.size();
            pieces.push_back(next);
            continue;
        }
        size_t close = text.compare(at, begin.size(), begin) == 0 ? text.find('>', at) : std::string::npos;
        // A tag without '>' or with an unknown color fails here, and its characters are copied one
        // by one as text.
        if (close != std::string::npos &&
            Color::Parse(text.substr(at + begin.size(), close - at - begin.size()), next.color)) {
            next.isColored = true;
            at = close + 1;
            pieces.push_back(next);
            continue;
        }
        pieces.back().text += text[at++];
    }
    std::erase_if(pieces, [](const Piece& piece) { return piece.text.empty(); });
    return pieces;
}

int KeepLength(ImGuiInputTextCallbackData* data) {
    if (data->EventFlag != ImGuiInputTextFlags_CallbackResize) return 0;
    auto& text = *static_cast<std::string*>(data->UserData);
    // ImGui calls this when the length changes. Resizing may move the string's memory, so ImGui is
    // handed the new address.
    text.resize(static_cast<size_t>(data->BufTextLen));
    data->Buf = text.data();
    return 0;
}

}   // namespace

Window::Window(const std::string& title) {
    BeginScreen(title, 0);
    ImVec2 size = ImGui::GetIO().DisplaySize;
    // A window reports the whole screen, while an overlay reports only its buttons and text
    // fields, through CoverItem.
    DevWindows::DevSpots::Add({0, 0}, {size.x, size.y});
}
Window::~Window() { EndScreen(); }

Overlay::Overlay(const std::string& name) {
    BeginScreen(name,
                ImGuiWindowFlags_NoTitleBar | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoScrollbar);
}
Overlay::~Overlay() { EndScreen(); }

ScrollView::ScrollView(const std::string& name) {
    PlaceNext();
    ImGui::BeginChild(name.c_str(), {0, 0}, false, ImGuiWindowFlags_HorizontalScrollbar);
    // The content gets a line of its own, so a row around the view does not put its things side by
    // side.
    lines.push_back({});
}
ScrollView::~ScrollView() {
    lines.pop_back();
    ImGui::EndChild();
}

Row::Row() { BeginLine(true); }
Row::~Row() { EndLine(); }
Column::Column() { BeginLine(false); }
Column::~Column() { EndLine(); }

TextColor::TextColor(const Color& color) { ImGui::PushStyleColor(ImGuiCol_Text, ToImGui(color)); }
TextColor::~TextColor() { ImGui::PopStyleColor(); }

FontSize::FontSize(int pixels) { ImGui::PushFont(DevFonts::Find(pixels)); }
FontSize::~FontSize() { ImGui::PopFont(); }

void Label(const std::string& text, float width) {
    DevFonts::Need(text);
    PlaceNext();
    ImGui::BeginGroup();
    // Long ones go on in the next line, except where something else may stand there.
    bool isInRow = std::any_of(lines.begin(), lines.end(), [](const Line& line) { return line.isRow; });
    // A negative position turns wrapping off, zero wraps at the window's right edge. A row
    // anywhere up the stack counts, not only the innermost line.
    ImGui::PushTextWrapPos(isInRow ? -1.0f : 0.0f);
    bool isFirst = true;
    for (const Piece& piece : TakeApart(text)) {
        // Joins the pieces without a gap, as they are parts of one text.
        if (!isFirst) ImGui::SameLine(0, 0);
        isFirst = false;
        if (piece.isColored) ImGui::PushStyleColor(ImGuiCol_Text, ToImGui(piece.color));
        ImGui::TextUnformatted(piece.text.data(), piece.text.data() + piece.text.size());
        if (piece.isColored) ImGui::PopStyleColor();
    }
    ImGui::PopTextWrapPos();
    // An invisible item without height widens the group, so the width is a minimum and longer text
    // is not cut.
    if (width > 0) ImGui::Dummy({width, 0});
    ImGui::EndGroup();
}

bool Button(const std::string& text, const std::string& help, float width) {
    DevFonts::Need(text);
    PlaceNext();
    // ImGui derives a button's id from its text, so equal texts would clash. The running number
    // tells them apart: 0 for the first, 1 for the second.
    ImGui::PushID(drawnButtons[text]++);
    bool pressed = ImGui::Button(text.c_str(), {width, 0});
    ImGui::PopID();
    CoverItem();
    // Only kept here; TakeTooltip hands it out and empties it.
    if (ImGui::IsItemHovered()) tooltip = help;
    if (pressed) chosenField.clear();
    return pressed;
}

bool TextField(const std::string& name, std::string& text, float width) {
    DevFonts::Need(text);
    PlaceNext();
    ImGui::SetNextItemWidth(width);
    // The "##" keeps the name as id but hides it as label. ImGui writes straight into the string,
    // whose memory has one byte more than its capacity for the final zero.
    ImGui::InputText(("##" + name).c_str(), text.data(), text.capacity() + 1,
                     ImGuiInputTextFlags_CallbackResize, KeepLength, &text);
    CoverItem();
    if (ImGui::IsItemActivated()) chosenField = name;
    // Stays true when the field loses the focus, until another field is activated or a button
    // pressed.
    return chosenField == name;
}

void Space(float pixels) {
    PlaceNext();
    ImGui::Dummy({pixels, pixels});
}

void FlexibleSpace() {
    if (lines.empty() || !lines.back().isRow) return;
    PlaceNext();
    Line& line = lines.back();
    line.isEmpty = true;   // the next thing stands where this ends
    // The id comes from the order of the spaces in the window, so a width is found again only
    // while that order stays the same.
    line.flexibleId = ImGui::GetID(("flexible" + std::to_string(flexibleSpaces++)).c_str());
    float right = ImGui::GetWindowPos().x + ImGui::GetWindowContentRegionMax().x;
    // Uses the width from the last frame. With the right edge at 800 the first frame knows no
    // width and starts at 800; if the part then ends at 880, EndLine stores 80 and the next frame
    // starts at 720.
    line.flexibleFrom = right - flexibleWidths[line.flexibleId];
    ImGui::SetCursorScreenPos({line.flexibleFrom, ImGui::GetCursorScreenPos().y});
}

float TextWidth(const std::string& text) {
    DevFonts::Need(text);
    return ImGui::CalcTextSize(text.data(), text.data() + text.size()).x;
}

std::string TakeTooltip() {
    // Button does not report the help text to DevFonts, so it is done here.
    DevFonts::Need(tooltip);
    return std::exchange(tooltip, {});
}

void LabelAt(const Vec2& place, const std::string& text, const Color& color, int fontSize) {
    DevFonts::Need(text);
    // ImGui counts from the top: on a screen 720 high, a place at y 700 lies 20 pixels below the
    // upper edge.
    ImVec2 corner{place.x, ImGui::GetIO().DisplaySize.y - place.y};
    ImGui::GetForegroundDrawList()->AddText(DevFonts::Find(fontSize), static_cast<float>(fontSize), corner,
                                            ImGui::ColorConvertFloat4ToU32(ToImGui(color)), text.data(),
                                            text.data() + text.size());
}

}   // namespace DevGui
