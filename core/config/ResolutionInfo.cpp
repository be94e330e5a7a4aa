/*
 * Writes a size as width, sign and height, and reads such a text back.
 */
#include "core/config/ResolutionInfo.h"

#include "engine/data/Text.h"

#include <stdexcept>

static constexpr std::string_view Times = "×";

std::string ResolutionInfo::ToString() const {
    return Text::Write(width).append(Times).append(Text::Write(height));
}

ResolutionInfo ResolutionInfo::Parse(const std::string& text) {
    size_t first = text.find(Times);
    if (first == std::string::npos) throw std::invalid_argument("字符串解析失败");
    // In UTF-8 the sign takes two bytes: in "1920×1080" it is found at 4 and the height begins at
    // 6.
    size_t begin = first + Times.size();
    ResolutionInfo info;
    Text::Read(std::string_view(text).substr(0, first), info.width);
    // A second sign ends the height; without one the length is so large that substr stops at the
    // end.
    Text::Read(std::string_view(text).substr(begin, text.find(Times, begin) - begin), info.height);
    return info;
}
