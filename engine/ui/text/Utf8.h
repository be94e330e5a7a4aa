#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere; these see them as Unicode characters.
namespace Utf8 {

// Takes the first character off `text`. A broken byte gives U+FFFD and costs one byte.
char32_t Next(std::string_view& text);
std::u32string Decode(std::string_view text);
void Append(std::string& text, char32_t character);
std::string Encode(std::u32string_view characters);
// The length as counted by limits and tables: characters above U+FFFF count twice.
size_t CountUtf16(std::string_view text);

}   // namespace Utf8
