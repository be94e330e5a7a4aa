#include "engine/ui/text/Utf8.h"

#include <cstdint>

namespace Utf8 {

char32_t Next(std::string_view& text) {
    auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
    uint8_t first = byte(0);
    size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t character = length == 1 ? first : first & (0x7Fu >> length);
    bool broken = length == 0 || length > text.size();
    for (size_t i = 1; i < length && !broken; ++i) {
        broken = (byte(i) & 0xC0) != 0x80;
        character = character << 6 | (byte(i) & 0x3Fu);
    }
    // Too long a form for a small character, half of a pair, or beyond the last character.
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    if (!broken) {
        broken = character < smallest[length] || (character >= 0xD800 && character < 0xE000) || character > 0x10FFFF;
    }
    text.remove_prefix(broken ? 1 : length);
    return broken ? 0xFFFD : character;
}

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += Next(text);
    return characters;
}

void Append(std::string& text, char32_t c) {
    auto tail = [&](int shift) { text += static_cast<char>(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += static_cast<char>(0xC0 | c >> 6);
        tail(0);
    } else if (c < 0x10000) {
        text += static_cast<char>(0xE0 | c >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xF0 | c >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

std::string Encode(std::u32string_view characters) {
    std::string text;
    for (char32_t character : characters) Append(text, character);
    return text;
}

size_t CountUtf16(std::string_view text) {
    size_t units = 0;
    while (!text.empty()) units += Next(text) > 0xFFFF ? 2 : 1;
    return units;
}

}   // namespace Utf8
