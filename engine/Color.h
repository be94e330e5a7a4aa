#pragma once

#include <string>
#include <string_view>

// Red, green, blue and alpha from 0 to 1; above 1 for light that glows.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(const Color& other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a}; }

    // A name of the palette in assets/palette.json, or "#RRGGBB" or "#RRGGBBAA". False when unknown.
    static bool Parse(std::string_view text, Color& color);
    static Color Named(std::string_view text);   // the same; white when unknown
    std::string ToHex() const;

    static Color Lerp(const Color& a, const Color& b, float t);
    // Hue is not wrapped: give it as 0..1.
    static Color FromHsv(float hue, float saturation, float value);
    void ToHsv(float& hue, float& saturation, float& value) const;
};

constexpr Color White{1, 1, 1, 1};
constexpr Color Black{0, 0, 0, 1};
constexpr Color Clear{0, 0, 0, 0};
