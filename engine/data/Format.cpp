/*
 * Fills patterns such as "{1:N0}" with values. FormatList splits the pattern and checks the index,
 * and ToText chooses the form by the kind of value. Numbers other than hexadecimal ones become
 * decimal digits first, so that rounding, grouping and drawing work on the digits people see
 * instead of on binary fractions. Broken patterns throw FormatError.
 */
#include "engine/data/Format.h"

#include "engine/data/Text.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

// A number as its decimal digits: 0.d1d2d3... times 10^point.
struct Digits {
    bool negative = false;
    std::string digits;
    // 123.45 is "12345" with point 3, and 0.05 is "5" with point -1. Zero has no digits and point
    // 0.
    int point = 0;

    // Places outside the stored digits read as '0', so Draw may ask beyond both ends. For 0.05,
    // place 0 gives '0' and place 1 gives '5'.
    char At(int place) const {   // 0 is the first digit behind the point, -1 the one before it
        int index = place + point;
        bool isThere = index >= 0 && index < static_cast<int>(digits.size());
        return isThere ? digits[static_cast<size_t>(index)] : '0';
    }
    // Halves go away from zero, as people round.
    void RoundTo(int decimals) {
        // How many digits stay. With 0 the first digit still decides: 0.5 without decimals becomes
        // 1. With -1 the number is too small to count, as 0.04 is.
        int keep = std::max(decimals + point, -1);
        if (keep >= static_cast<int>(digits.size())) return;
        bool up = keep >= 0 && digits[static_cast<size_t>(keep)] >= '5';
        digits.resize(static_cast<size_t>(std::max(keep, 0)));
        if (up) {
            // The carry runs through nines: 9.96 to one decimal leaves "99", which turns to "00",
            // gets a '1' in front and moves the point to 2, giving 10.0.
            int i = keep - 1;
            while (i >= 0 && digits[static_cast<size_t>(i)] == '9') digits[static_cast<size_t>(i--)] = '0';
            if (i >= 0) {
                ++digits[static_cast<size_t>(i)];
            } else {
                digits.insert(digits.begin(), '1');
                ++point;
            }
        }
        // What is rounded away entirely loses its sign too, so -0.001 with two decimals gives
        // "0.00" and not "-0.00".
        if (digits.find_first_not_of('0') == std::string::npos) *this = {};
    }
};

// Only the digits that the kind of number is sure of: a float of 0.35 is rounded as 0.35, not as the
// 0.3499999940395355 that it holds. Whole numbers keep all of theirs.
Digits DigitsOf(double number, int precision) {
    Digits result;
    result.negative = std::signbit(number);
    number = std::abs(number);
    if (number == 0) return {};
    // Otherwise a float of 16777216 would be cut to seven digits and come out as 16777220.
    if (number == std::floor(number) && number < 1e15) precision = 15;
    char text[40];
    std::snprintf(text, sizeof text, "%.*e", precision - 1, number);
    char* exponent = std::strchr(text, 'e');
    // The text has one digit before its point, hence the added 1: 1250 is written as 1.25e+03 with
    // more zeros, which gives "125" and point 4.
    result.point = std::atoi(exponent + 1) + 1;
    for (char* c = text; c < exponent; ++c) {
        if (*c != '.') result.digits += *c;
    }
    // Draw counts the digits behind the point, so zeros at the end would show up as decimals.
    result.digits.erase(result.digits.find_last_not_of('0') + 1);
    return result;
}

Digits DigitsOf(int64_t number) {
    Digits result;
    result.digits = std::to_string(number);
    result.negative = number < 0;
    // Cutting the sign from the text also works for the smallest int64_t, which has no positive
    // counterpart.
    if (result.negative) result.digits.erase(0, 1);
    result.point = static_cast<int>(result.digits.size());
    return number == 0 ? Digits{} : result;
}

// At least `whole` digits before the point, then between `atLeast` and `atMost` decimals.
std::string Draw(Digits number, int whole, int atLeast, int atMost, bool grouped) {
    // Comes before the whole digits are counted, since rounding can add one in front.
    number.RoundTo(atMost);
    std::string text = number.negative ? "-" : "";
    for (int place = std::max(whole, number.point); place > 0; --place) {
        text += number.At(-place);
        // Place counts the digits left before the point, this one included: in 1250 the comma
        // follows place 4.
        if (grouped && place > 1 && place % 3 == 1) text += ',';
    }
    int decimals = std::clamp(static_cast<int>(number.digits.size()) - number.point, atLeast, atMost);
    if (decimals > 0) text += '.';
    for (int place = 0; place < decimals; ++place) text += number.At(place);
    return text;
}

// "0.0", "#0", "00": what stands before and behind the digits is taken over.
std::string DrawAs(std::string_view drawing, const Digits& number) {
    size_t begin = drawing.find_first_of("0#.");
    if (begin == std::string_view::npos) return std::string(drawing);
    size_t end = drawing.find_last_of("0#.") + 1;
    std::string_view digits = drawing.substr(begin, end - begin);
    size_t point = std::min(digits.find('.'), digits.size());
    std::string_view before = digits.substr(0, point),
                     behind = digits.substr(std::min(point + 1, digits.size()));
    // Signs ahead of the first zero ask for no digit: "#.0" draws 0.5 as ".5", "0.0" as "0.5".
    size_t firstZero = std::min(before.find('0'), before.size());
    auto count = [](std::string_view part) {
        return static_cast<int>(
            std::count_if(part.begin(), part.end(), [](char c) { return c == '0' || c == '#'; }));
    };
    // Decimals up to the last zero are required and those behind it optional: "0.0#" shows one or
    // two.
    int atLeast = count(behind.substr(0, behind.rfind('0') + 1));
    bool grouped = before.find(',') != std::string_view::npos;
    std::string text = Draw(number, count(before.substr(firstZero)), atLeast, count(behind), grouped);
    // The minus moves ahead of the text before the digits: -2.5 in "$0.0" gives "-$2.5".
    size_t sign = text[0] == '-' ? 1 : 0;
    return text.substr(0, sign) + std::string(drawing.substr(0, begin)) + text.substr(sign) +
           std::string(drawing.substr(end));
}

Digits TimesHundred(Digits number) {
    // Zero keeps its point at 0, or it would be drawn as "00".
    if (!number.digits.empty()) number.point += 2;
    return number;
}

std::string WriteNumber(const Digits& number, std::string_view spec) {
    // Takes off the sign and draws the rest: 0.125 with "0.0%" gives "12.5%".
    if (spec.ends_with('%')) return WriteNumber(TimesHundred(number), spec.substr(0, spec.size() - 1)) + "%";
    int decimals = 2;
    char kind = spec.empty() ? 'G' : static_cast<char>(std::toupper(spec[0]));
    // A letter alone or with a number behind it is a standard form; N, F and P alone take two
    // decimals. Whatever matches none of the letters below is a drawing.
    bool standard = spec.size() < 2 || Text::Read(spec.substr(1), decimals);
    decimals = std::clamp(decimals, 0, 99);
    if (standard && kind == 'D')
        return Draw(number, spec.size() < 2 ? 1 : std::max(1, decimals), 0, 0, false);
    if (standard && kind == 'N') return Draw(number, 1, decimals, decimals, true);
    if (standard && kind == 'F') return Draw(number, 1, decimals, decimals, false);
    if (standard && kind == 'P') return Draw(TimesHundred(number), 1, decimals, decimals, true) + "%";
    if (standard && kind == 'G') return Draw(number, 1, 0, 99, false);
    return DrawAs(spec, number);
}

}   // namespace

std::string FormatArgument::ToText(std::string_view spec) const {
    if (auto* text = std::get_if<std::string>(&value)) return *text;
    if (auto* truth = std::get_if<bool>(&value)) return Text::Write(*truth);
    if (auto* whole = std::get_if<int64_t>(&value)) {
        if (spec.empty() || (spec[0] != 'X' && spec[0] != 'x')) return WriteNumber(DigitsOf(*whole), spec);
        int digits = 1;
        Text::Read(spec.substr(1), digits);
        // Holds the 64 digits that the clamp allows and the end of the text.
        char text[80];
        std::snprintf(text, sizeof text, spec[0] == 'X' ? "%0*lX" : "%0*lx", std::clamp(digits, 1, 64),
                      static_cast<unsigned long>(*whole));
        return text;
    }
    auto* single = std::get_if<float>(&value);
    double number = single ? double{*single} : std::get<double>(value);
    // These have no 'e' in their printed form, which DigitsOf relies on, so they must leave here.
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    return WriteNumber(DigitsOf(number, single ? 7 : 15), spec);
}

std::string FormatList(std::string_view pattern, const std::vector<FormatArgument>& arguments) {
    auto fail = [&](const std::string& why) {
        throw FormatError(why + " in \"" + std::string(pattern) + "\"");
    };
    std::string text;
    for (size_t at = 0; at < pattern.size(); ++at) {
        char c = pattern[at];
        if (c != '{' && c != '}') {
            text += c;
            continue;
        }
        // Looked at before any placeholder, so "{{0}}" comes out as "{0}".
        if (at + 1 < pattern.size() && pattern[at + 1] == c) {   // doubled
            text += c;
            ++at;
            continue;
        }
        size_t end = pattern.find('}', at);
        if (c == '}' || end == std::string_view::npos) fail("a brace without its partner");
        std::string_view place = pattern.substr(at + 1, end - at - 1);
        // Without a colon this is the end of the place, and the spec below comes out empty.
        size_t colon = std::min(place.find(':'), place.size());
        int index = 0;
        if (!Text::Read(place.substr(0, colon), index) || index < 0) fail("no number behind a brace");
        if (static_cast<size_t>(index) >= arguments.size()) {
            fail("argument " + std::to_string(index) + " is missing");
        }
        text += arguments[static_cast<size_t>(index)].ToText(place.substr(std::min(colon + 1, place.size())));
        // The loop's own step then goes past the closing brace.
        at = end;
    }
    return text;
}
