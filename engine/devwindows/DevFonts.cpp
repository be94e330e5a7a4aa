/*
 * Builds the ImGui font atlas from the letters and sizes that were asked for. Need and Find only
 * record what is new and set isOld; Refresh then builds the whole atlas anew, or does nothing if
 * nothing was added. Font pointers therefore hold only until the next rebuild, and a new letter or
 * size takes effect after it.
 */
#include "engine/devwindows/DevFonts.h"

#include "engine/Log.h"
#include "engine/runtime/DataFile.h"

#include <fontconfig/fontconfig.h>
#include <imgui.h>

#include <map>
#include <set>
#include <string>
#include <vector>

namespace DevFonts {
namespace {

constexpr int DefaultSize = 18;

std::map<int, ImFont*> fonts = {{DefaultSize, nullptr}};   // by size; none until the next refresh
std::set<ImWchar> letters;
bool isOld = true;

struct FontFile {
    std::string content;
    int index = 0;   // several fonts may share a file
};

FontFile FindFile() {
    FontFile file;
    FcPattern* wanted = FcNameParse(reinterpret_cast<const FcChar8*>("Noto Sans CJK SC:lang=zh-cn"));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result = FcResultNoMatch;
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    FcChar8* path = nullptr;
    if (found && FcPatternGetString(found, FC_FILE, 0, &path) == FcResultMatch) {
        // The path belongs to the found pattern, so the file is read before that is destroyed.
        ReadFile(reinterpret_cast<const char*>(path), file.content);
        FcPatternGetInteger(found, FC_INDEX, 0, &file.index);
    }
    if (found) FcPatternDestroy(found);
    FcPatternDestroy(wanted);
    if (file.content.empty()) Log::WarningOnce("no font with Chinese letters for developer windows");
    return file;
}

const FontFile& File() {
    // Searched and read once. The content stays in memory for good, as the atlas points into it
    // without owning it.
    static const FontFile file = FindFile();
    return file;
}

// The next letter of a UTF-8 text; 0 for what is none.
uint32_t TakeLetter(std::string_view& text) {
    auto first = static_cast<unsigned char>(text[0]);
    size_t length = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    // A continuation byte cannot begin a letter. The impossible length sends it to the branch
    // below, which drops one byte and goes on. The text must not be empty here.
    if (first >= 0x80 && first < 0xC0) length = text.size() + 1;
    if (length > text.size()) {
        text.remove_prefix(1);
        return 0;
    }
    // Keeps the payload bits of the first byte, then adds six from each further one: E4 B8 AD
    // gives 4, then 0x138, then 0x4E2D.
    uint32_t letter = length == 1 ? first : first & (0x7Fu >> length);
    for (size_t i = 1; i < length; ++i) letter = letter << 6 | (static_cast<unsigned char>(text[i]) & 0x3Fu);
    text.remove_prefix(length);
    return letter;
}

}   // namespace

void Need(std::string_view text) {
    while (!text.empty()) {
        uint32_t letter = TakeLetter(text);
        // ASCII is covered by the fixed range in Refresh. This also drops the 0 for malformed
        // bytes, which would end the list of ranges early.
        if (letter < 0x80 || letter > 0xFFFF) continue;
        isOld = letters.insert(static_cast<ImWchar>(letter)).second || isOld;
    }
}

ImFont* Find(int pixels) {
    auto [font, isNew] = fonts.try_emplace(pixels, nullptr);
    isOld = isOld || isNew;
    // A new size has no font before the next refresh, so the default size stands in; before the
    // first refresh that is null too.
    return font->second ? font->second : fonts[DefaultSize];
}

bool Refresh() {
    if (!isOld) return false;
    isOld = false;
    static std::vector<ImWchar> ranges;   // read until the next refresh
    ranges = {0x20, 0x7E};
    // ImGui reads pairs of first and last letter up to a zero, so a single letter is written
    // twice.
    for (ImWchar letter : letters) ranges.insert(ranges.end(), {letter, letter});
    ranges.push_back(0);

    ImFontAtlas* atlas = ImGui::GetIO().Fonts;
    // Destroys the old fonts, which is why the loop below sets the pointer of every size again.
    atlas->Clear();
    const FontFile& file = File();
    for (auto& [pixels, font] : fonts) {
        ImFontConfig config;
        config.SizePixels = static_cast<float>(pixels);
        config.OversampleH = 1;
        if (file.content.empty()) {
            font = atlas->AddFontDefault(&config);
            continue;
        }
        config.FontNo = file.index;
        font = atlas->AddFontFromMemoryTTF(const_cast<char*>(file.content.data()),
                                           static_cast<int>(file.content.size()), config.SizePixels, &config,
                                           ranges.data());
        // Said only now: of data that it does not own it would make a copy for each font.
        atlas->ConfigData.back().FontDataOwnedByAtlas = false;
    }
    atlas->Build();
    ImGui::GetIO().FontDefault = fonts[DefaultSize];
    return true;
}

void Clear() {
    // The default size stays listed, because Find falls back on it and Refresh makes it ImGui's
    // default font.
    fonts = {{DefaultSize, nullptr}};
    letters.clear();
    isOld = true;
}

}   // namespace DevFonts
