#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Fills patterns that come from data while the game runs, such as localised texts:
//
//     Format("{0} of {1:N0}", 3, 1250)   gives "3 of 1,250"
//
// Behind the colon: D2 (whole number with at least 2 digits), N0 (with grouping), F1 (one decimal), P0 (0.5
// is 50%), X2 (hexadecimal), or digits drawn as in "0.0", "#0", "00". A '%' behind any of them also
// multiplies by 100. "{{" is a brace. Arguments may be left out or used again; one that is missing, like a
// broken pattern, throws FormatError.
class FormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// A value for a pattern, kept by itself.
class FormatArgument {
public:
    FormatArgument(bool v) : value(v) {}
    FormatArgument(int v) : value(int64_t{v}) {}
    FormatArgument(unsigned v) : value(int64_t{v}) {}
    FormatArgument(int64_t v) : value(v) {}
    FormatArgument(float v) : value(v) {}
    FormatArgument(double v) : value(v) {}
    FormatArgument(const char* v) : value(std::string(v)) {}
    FormatArgument(std::string_view v) : value(std::string(v)) {}
    FormatArgument(std::string v) : value(std::move(v)) {}

    // A spec that means nothing for this kind of value is passed over.
    std::string ToText(std::string_view spec) const;

private:
    std::variant<bool, int64_t, float, double, std::string> value;
};

std::string FormatList(std::string_view pattern, const std::vector<FormatArgument>& arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    return FormatList(pattern, {FormatArgument(arguments)...});
}
