/*
 * Writes colours as hex digits and wraps text in colour tags.
 */
#include "swordcasting/CommonTools.h"

#include "engine/data/Format.h"

std::string CommonTools::ToHexString(const Color& color) {
    // Clamping keeps two digits a channel: 0.5 gives 127.5, rounded to 128, "80".
    auto byte = [](float channel) { return RoundHalfToEven(Clamp01(channel) * 255); };
    return Format("{0:X2}{1:X2}{2:X2}{3:X2}", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

std::string CommonTools::GetHtmlColorString(const std::string& text, const Color& color) {
    return "<color=#" + ToHexString(color) + ">" + text + "</color>";
}
