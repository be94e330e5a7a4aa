/*
 * Converts colours between palette names, hex texts, HSV and the four floats of Color. Parse sends
 * texts with a leading '#' to ParseHex and looks up others in Palette, which fills its static map
 * through ParseHex as well.
 */
#include "engine/Color.h"

#include "engine/Math.h"
#include "engine/runtime/DataFile.h"

#include <cctype>
#include <cstdio>
#include <unordered_map>

static bool ParseHex(std::string_view text, Color& color) {
    if (text.size() != 7 && text.size() != 9) return false;
    float parts[4] = {0, 0, 0, 1};
    // Each pair of digits fills one part, with i / 2 as its index: in "#FF8000", i = 3 reads "80"
    // into parts[1] as 128 / 255. Alpha stays 1 without a fourth pair.
    for (size_t i = 1; i + 1 < text.size(); i += 2) {
        if (!std::isxdigit(text[i]) || !std::isxdigit(text[i + 1])) return false;
        int value = std::stoi(std::string(text.substr(i, 2)), nullptr, 16);
        parts[i / 2] = static_cast<float>(value) / 255.0f;
    }
    color = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

static const std::unordered_map<std::string, Color>& Palette() {
    static std::unordered_map<std::string, Color> colors;
    static std::string folder;   // that they are from
    // The map is kept until AssetFolder() changes, then read anew. Entries that aren't valid hex
    // are left out.
    if (folder == AssetFolder()) return colors;
    folder = AssetFolder();
    colors.clear();
    Value file = LoadData("palette.json");
    for (auto& [name, value] : file.AsMap()) {
        Color color;
        if (ParseHex(value.AsText(), color)) colors[name] = color;
    }
    return colors;
}

bool Color::Parse(std::string_view text, Color& color) {
    if (!text.empty() && text[0] == '#') return ParseHex(text, color);
    auto found = Palette().find(std::string(text));
    if (found == Palette().end()) return false;
    color = found->second;
    return true;
}

Color Color::Named(std::string_view text) {
    Color color;
    Parse(text, color);
    return color;
}

std::string Color::ToHex() const {
    auto byte = [](float part) { return RoundHalfToEven(Clamp01(part) * 255.0f); };
    // Room for '#', eight digits and the closing zero. Clamping keeps each part to two digits, so
    // glow above 1 is lost.
    char text[10];
    std::snprintf(text, sizeof text, a < 1 ? "#%02X%02X%02X%02X" : "#%02X%02X%02X", byte(r), byte(g), byte(b),
                  byte(a));
    return text;
}

Color Color::Lerp(const Color& a, const Color& b, float t) {
    return {::Lerp(a.r, b.r, t), ::Lerp(a.g, b.g, t), ::Lerp(a.b, b.b, t), ::Lerp(a.a, b.a, t)};
}

Color Color::FromHsv(float hue, float saturation, float value) {
    float sector = hue * 6;
    // Each channel is the same curve, shifted. Hue 1/3 at full saturation and value gives k = 1, 5
    // and 3, hence 0, 1 and 0: green.
    auto part = [&](float offset) {
        float k = std::fmod(offset + sector, 6.0f);
        return value - value * saturation * std::max(0.0f, std::min({k, 4 - k, 1.0f}));
    };
    return {part(5), part(3), part(1), 1};
}

void Color::ToHsv(float& hue, float& saturation, float& value) const {
    float low = std::min({r, g, b});
    value = std::max({r, g, b});
    float range = value - low;
    saturation = value > 0 ? range / value : 0;
    // Greys have no hue; leaving here also avoids dividing by zero.
    if (range <= 0) {
        hue = 0;
    } else if (value == r) {
        hue = (g - b) / range / 6;
    } else if (value == g) {
        hue = (2 + (b - r) / range) / 6;
    } else {
        hue = (4 + (r - g) / range) / 6;
    }
    // Happens when red is largest and blue exceeds green: (1, 0, 0.5) gives -0.083, which becomes
    // 0.917.
    if (hue < 0) hue += 1;
}
