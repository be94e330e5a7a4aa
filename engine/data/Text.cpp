/*
 * Reads and writes numbers and other simple values as text, cuts text up, and converts between
 * UTF-8, UTF-16 and single characters. The strict number readers share ReadNumber; the loose ones
 * let Tidy reduce the text to plain digits first and then use the strict ones. Readers that fail
 * return false and leave `out` as it was, while Unescape throws. The conversions build on Next and
 * Append, which put U+FFFD in place of what is malformed instead of failing.
 */
#include "engine/data/Text.h"

#include "engine/Type.h"

#include <strings.h>
#include <wctype.h>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace Text {
namespace {

bool IsBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// The whole trimmed text has to be the number; "12a" and an empty text are refused.
template <class Number>
bool ReadNumber(std::string_view text, Number& out) {
    text = Trim(text);
    // from_chars takes no leading plus, so "+5" becomes "5". In "+-5" the plus stays, so that
    // from_chars refuses it.
    if (text.size() > 1 && text[0] == '+') text.remove_prefix(text[1] == '-' ? 0 : 1);
    // Leaves out "inf" and "nan", which from_chars would take.
    if (text.empty() || (!IsDigit(text.back()) && text.back() != '.')) return false;
    Number read{};
    auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // Refuses numbers too large for the type, and those that end early: as an int, "3.5" stops at
    // the point.
    if (error != std::errc() || stop != text.data() + text.size()) return false;
    out = read;
    return true;
}

template <class Number>
std::string WriteNumber(Number value) {
    // Enough for the longest int64_t or double, as to_chars writes the shortest form that reads
    // back as the same value.
    char digits[32];
    return {digits, std::to_chars(digits, digits + sizeof digits, value).ptr};
}

// Takes a sign, grouping and a money mark out of a number, so that plain digits are left.
bool Tidy(std::string_view text, std::string& plain) {
    text = Trim(text);
    // Brackets mean a negative number: "(5)" is -5. They count as the sign, so "(-5)" is refused.
    bool negative = text.size() > 2 && text.front() == '(' && text.back() == ')';
    if (negative) text = text.substr(1, text.size() - 2);
    bool hasSign = negative, hasMoney = false;
    // Runs before and after the digits with the same flags, so one sign and one money mark are
    // allowed in all: "-$5" and "5 $" pass, "$5$" does not.
    auto skipAround = [&] {
        while (!text.empty()) {
            size_t length = 1;
            if ((text[0] == '-' || text[0] == '+') && !hasSign) {
                hasSign = true;
                negative = text[0] == '-';
            } else if ((text[0] == '$' || text.starts_with("\u00A4")) && !hasMoney) {
                hasMoney = true;
                // U+00A4 takes two bytes in UTF-8.
                length = text[0] == '$' ? 1 : 2;
            } else if (!IsBlank(text[0])) {
                return;
            }
            text.remove_prefix(length);
        }
    };
    skipAround();
    if (negative) plain += '-';
    // Commas are dropped wherever they stand: "1,234.5" gives 1234.5 and "1,2" gives 12. Points
    // are all kept; a second one makes the later Read fail.
    while (!text.empty() && (IsDigit(text[0]) || text[0] == ',' || text[0] == '.')) {
        if (text[0] != ',') plain += text[0];
        text.remove_prefix(1);
    }
    if (text.size() > 1 && (text[0] == 'e' || text[0] == 'E')) {
        // The search starts at 2, so that a sign after the 'e' is taken along, as in "2e-3". Any
        // other character there is taken too, and Read refuses it later.
        size_t end = std::min(text.find_first_not_of("0123456789", 2), text.size());
        plain += text.substr(0, end);
        text.remove_prefix(end);
    }
    bool signedBefore = negative;
    skipAround();
    // A sign behind the digits, as in "5-", is known only now and goes to the front.
    // `signedBefore` prevents a second minus.
    if (negative && !signedBefore) plain.insert(plain.begin(), '-');
    return text.empty();
}

constexpr char32_t Replacement = 0xFFFD;

// Decodes the character at `at` and moves past it. After a malformed one it has moved by a single
// byte, so loops always get on and the next call starts right behind the bad byte.
char32_t Next(std::string_view text, size_t& at) {
    auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    unsigned first = byte(at++);
    if (first < 0x80) return first;
    // 80 to BF only continue a character, C0 and C1 could only begin overlong forms, and above F4
    // lies nothing in Unicode.
    if (first < 0xC2 || first > 0xF4) return Replacement;
    int more = first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
    // Keeps the payload bits of the first byte: 5, 4 or 3 of them for 1, 2 or 3 more bytes. E2 82
    // AC gives 2, then 0x82, then 0x20AC.
    char32_t character = first & (0x3Fu >> more);
    for (int i = 0; i < more; ++i) {
        // Behind the end `byte` gives 0, which continues nothing, so a character cut off there is
        // malformed too.
        if ((byte(at + static_cast<size_t>(i)) & 0xC0) != 0x80) return Replacement;
        character = character << 6 | (byte(at + static_cast<size_t>(i)) & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    // Refuses characters written with more bytes than they need, those beyond Unicode, and
    // surrogates.
    if (character < smallest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) {
        return Replacement;
    }
    at += static_cast<size_t>(more);
    return character;
}

void Append(std::string& text, char32_t character) {
    auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
    // Half of a surrogate pair has no UTF-8 form; a lone one from FromUtf16 or Unescape ends here
    // as U+FFFD.
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = Replacement;
    if (character < 0x80) {
        add(character);
    } else if (character < 0x800) {
        add(0xC0 | character >> 6);
        add(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        add(0xE0 | character >> 12);
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    } else {
        add(0xF0 | character >> 18);
        add(0x80 | (character >> 12 & 0x3F));
        add(0x80 | (character >> 6 & 0x3F));
        add(0x80 | (character & 0x3F));
    }
}

void Append(std::u16string& units, char32_t character) {
    if (character >= 0x10000) {
        // U+1F600 less 0x10000 is 0xF600; its upper bits, 0x3D, give D83D, and the low ten, 0x200,
        // give DE00. The low ones need no subtraction, as 0x10000 does not touch them.
        units += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
        units += static_cast<char16_t>(0xDC00 + (character & 0x3FF));
    } else {
        units += static_cast<char16_t>(character);
    }
}

// The number behind a backslash letter, in `digits` digits at most.
char16_t EscapedNumber(std::string_view text, size_t& at, int base, size_t digits, bool all) {
    unsigned number = 0;
    std::string_view given = text.substr(std::min(at, text.size()), digits);
    auto [stop, error] = std::from_chars(given.data(), given.data() + given.size(), number, base);
    size_t read = static_cast<size_t>(stop - given.data());
    if (error != std::errc() || (all && read < digits)) {
        throw std::invalid_argument("a backslash sequence lacks digits: " + std::string(text));
    }
    at += read;
    return static_cast<char16_t>(number);
}

}   // namespace

bool Read(std::string_view text, int& out) { return ReadNumber(text, out); }
bool Read(std::string_view text, int64_t& out) { return ReadNumber(text, out); }
bool Read(std::string_view text, float& out) { return ReadNumber(text, out); }
bool Read(std::string_view text, double& out) { return ReadNumber(text, out); }

bool Read(std::string_view text, bool& out) {
    text = Trim(text);
    bool isTrue = SameIgnoringCase(text, "true");
    if (!isTrue && !SameIgnoringCase(text, "false")) return false;
    out = isTrue;
    return true;
}

bool ReadEnum(std::string_view text, const Type& type, bool exactCase, int64_t& out) {
    for (auto& [name, number] : type.EnumMembers()) {
        if (exactCase ? name == text : SameIgnoringCase(name, text)) {
            out = number;
            return true;
        }
    }
    // A number is taken even if no member has it.
    return Read(text, out);
}

bool ReadLoosely(std::string_view text, double& out) {
    std::string plain;
    return Tidy(text, plain) && Read(plain, out);
}

bool ReadLoosely(std::string_view text, int64_t& out) {
    std::string plain;
    if (!Tidy(text, plain)) return false;
    // Tried first, because a double would round large whole numbers.
    if (Read(plain, out)) return true;
    double number = 0;   // "3.0", "2e3"
    // "3.5" is refused. The limit lies just below the largest int64_t, about 9.22e18, so the cast
    // cannot overflow.
    if (!Read(plain, number) || number != std::floor(number) || std::abs(number) > 9e18) return false;
    out = static_cast<int64_t>(number);
    return true;
}

std::string Write(bool value) { return value ? "True" : "False"; }
std::string Write(int value) { return WriteNumber(value); }
std::string Write(int64_t value) { return WriteNumber(value); }
std::string Write(float value) { return WriteNumber(value); }
std::string Write(double value) { return WriteNumber(value); }

std::string WriteSpan(int64_t seconds) {
    // Negated as unsigned, since the smallest int64_t has no positive counterpart. 90061 seconds
    // give "1.01:01:01", and -5 give "-00:00:05".
    uint64_t whole = seconds < 0 ? 0 - static_cast<uint64_t>(seconds) : static_cast<uint64_t>(seconds);
    char time[16];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d", static_cast<int>(whole / 3600 % 24),
                  static_cast<int>(whole / 60 % 60), static_cast<int>(whole % 60));
    std::string days = whole < 86400 ? "" : std::to_string(whole / 86400) + ".";
    return (seconds < 0 ? "-" : "") + days + time;
}

std::string_view Trim(std::string_view text) {
    while (!text.empty() && IsBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
    return text;
}

// Always gives at least one piece, and keeps empty ones: "a,,b" gives three, "a," gives "a" and
// "".
std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    while (true) {
        size_t end = text.find(separator);
        pieces.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

// Unlike Split, a break at the end adds no empty line: "a\n\nb\n" gives "a", "" and "b", and an
// empty text gives none.
std::vector<std::string> Lines(std::string_view text) {
    std::vector<std::string> lines;
    while (!text.empty()) {
        size_t end = std::min(text.find_first_of("\r\n"), text.size());
        lines.emplace_back(text.substr(0, end));
        // Takes "\r\n" as one break, not two.
        if (text.substr(end, 2) == "\r\n") ++end;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return lines;
}

bool SameIgnoringCase(std::string_view a, std::string_view b) {
    // One length serves both texts, so the sizes have to be equal before the bytes are compared.
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

std::u32string Characters(std::string_view text) {
    std::u32string characters;
    for (size_t at = 0; at < text.size();) characters += Next(text, at);
    return characters;
}

std::string FromCharacters(std::u32string_view characters) {
    std::string text;
    for (char32_t character : characters) Append(text, character);
    return text;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (size_t at = 0; at < text.size();) Append(units, Next(text, at));
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        bool pair =
            (units[i] & 0xFC00) == 0xD800 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
        if (pair) {
            // The reverse of the split in Append: D83D DE00 gives 0x10000 + 0xF400 + 0x200, which
            // is U+1F600.
            Append(text, 0x10000 + ((units[i] & 0x3FFu) << 10) + (units[i + 1] & 0x3FFu));
            ++i;
        } else {
            Append(text, static_cast<char32_t>(units[i]));
        }
    }
    return text;
}

// The same as the size of ToUtf16, without building the text.
int LengthInUtf16(std::string_view text) {
    int length = 0;
    for (size_t at = 0; at < text.size();) length += Next(text, at) >= 0x10000 ? 2 : 1;
    return length;
}

std::string ToLower(std::string_view text) {
    // Made once and kept. If the system lacks it, only A to Z are changed.
    static locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::string lower;
    for (size_t at = 0; at < text.size();) {
        char32_t character = Next(text, at);
        if (character < 0x80) {
            Append(lower, character >= 'A' && character <= 'Z' ? character + 32 : character);
        } else {
            Append(lower, locale ? towlower_l(static_cast<wint_t>(character), locale) : character);
        }
    }
    return lower;
}

std::string Unescape(std::string_view text) {
    if (text.find('\\') == std::string_view::npos) return std::string(text);
    std::u16string units;   // \uXXXX gives one UTF-16 unit; two of them may make a character
    for (size_t at = 0; at < text.size();) {
        if (text[at] != '\\') {
            Append(units, Next(text, at));
            continue;
        }
        if (++at == text.size()) throw std::invalid_argument("a text ends in '\\': " + std::string(text));
        // The two run in parallel: 't' is at index 2 in the first, and its tab at index 2 in the
        // second.
        constexpr std::string_view letters = "nrtabefv", meanings = "\n\r\t\a\b\x1B\f\v";
        char c = text[at];
        size_t letter = letters.find(c);
        if (letter != std::string_view::npos) {
            units += static_cast<char16_t>(meanings[letter]);
            ++at;
        } else if (c == 'u' || c == 'x') {
            units += EscapedNumber(text, ++at, 16, c == 'u' ? 4 : 2, true);
        } else if (c >= '0' && c <= '7') {
            // `at` stays where it is, because this character is the first digit already: \101 is
            // 65, 'A'.
            units += EscapedNumber(text, at, 8, 3, false);
        } else if (c == 'c' && at + 1 < text.size()) {
            // The low five bits make the control character, so \cA and \ca both give 1.
            units += static_cast<char16_t>(text[at + 1] & 0x1F);
            at += 2;
        } else if (std::isalnum(static_cast<unsigned char>(c))) {
            // Letters and digits without a meaning are refused, among them 8, 9 and a 'c' with
            // nothing behind it.
            throw std::invalid_argument("'\\" + std::string(1, c) +
                                        "' means nothing in: " + std::string(text));
        } else {
            // Any other character stands for itself, such as a quote or a second backslash. Next
            // takes it whole if it has several bytes.
            Append(units, Next(text, at));
        }
    }
    return FromUtf16(units);
}

}   // namespace Text
