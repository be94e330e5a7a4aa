#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class Type;
template <class T>
const Type& TypeFor();

// Texts are UTF-8. What is written here is the same in every language and country.
namespace Text {

// --- Values. Reading allows blanks at both ends and gives false, leaving `out` alone, when the text is no
// such value or out of its range.
bool Read(std::string_view text, int& out);
bool Read(std::string_view text, int64_t& out);
bool Read(std::string_view text, float& out);
bool Read(std::string_view text, double& out);
bool Read(std::string_view text, bool& out);   // "True" or "False" in any letter case
bool ReadEnum(std::string_view text, const Type& type, bool exactCase, int64_t& out);
// A member of an enumeration by its name, letter case ignored on request, or by its number.
template <class Enum, class = std::enable_if_t<std::is_enum_v<Enum>>>
bool Read(std::string_view text, Enum& out, bool exactCase = true) {
    int64_t number = 0;
    if (!ReadEnum(text, TypeFor<Enum>(), exactCase, number)) return false;
    out = static_cast<Enum>(number);
    return true;
}
// Also what people type: "1,250", "(3.5)" for -3.5, "7-", "$20".
bool ReadLoosely(std::string_view text, double& out);
bool ReadLoosely(std::string_view text, int64_t& out);

// "True", "-12", "0.1": enough digits to read the same value back.
std::string Write(bool value);
std::string Write(int value);
std::string Write(int64_t value);
std::string Write(float value);
std::string Write(double value);
std::string Write(const char*) = delete;   // would be taken for a bool
// "[d.]hh:mm:ss", as in "1.02:05:09".
std::string WriteSpan(int64_t seconds);

// --- Pieces
std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);   // empty pieces too
std::vector<std::string> Lines(std::string_view text);           // no extra line behind the last line break
bool SameIgnoringCase(std::string_view a, std::string_view b);   // of the letters a to z

// --- Characters. A malformed byte counts as one character, U+FFFD.
std::u32string Characters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);   // lone surrogates become U+FFFD
int LengthInUtf16(std::string_view text);
std::string ToLower(std::string_view text);   // all letters, not only a to z
// Backslash sequences: \n \r \t \a \b \e \f \v, \uXXXX, \xXX, up to three octal digits, \cX, and a
// backslash before any sign for the sign itself. Throws std::invalid_argument for others.
std::string Unescape(std::string_view text);

}   // namespace Text
