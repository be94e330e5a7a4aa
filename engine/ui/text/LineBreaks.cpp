#include "engine/ui/text/LineBreaks.h"

#include <string_view>

static bool MayNotBeginLine(char32_t c) {
    static constexpr std::u32string_view signs = U"!),.:;?]}%’”…、。〉》」』】〕〗！％），．：；？］｝～·—";
    return signs.find(c) != std::u32string_view::npos;
}

static bool MayNotEndLine(char32_t c) {
    static constexpr std::u32string_view signs = U"([{‘“〈《「『【〔〖（［｛#$￥＃";
    return signs.find(c) != std::u32string_view::npos;
}

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }

bool IsWide(char32_t c) { return (c >= 0x2E80 && c < 0xFB00) || (c >= 0xFE30 && c < 0xFFEF) || c >= 0x20000; }

bool MayBreakBetween(char32_t before, char32_t after) {
    if (IsBlank(after) || MayNotBeginLine(after) || MayNotEndLine(before)) return false;
    return IsBlank(before) || before == '-' || IsWide(before) || IsWide(after);
}
