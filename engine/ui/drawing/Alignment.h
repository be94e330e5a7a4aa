#pragma once

#include "engine/Math.h"

#include <string_view>

// "top left", "center", "right" ... as the part of free room that comes before the content, seen from the
// left and from the top. What is not named lies in the middle.
inline Vec2 ReadAlignment(std::string_view words) {
    auto has = [&](const char* word) { return words.find(word) != std::string_view::npos; };
    return {has("left") ? 0.0f : has("right") ? 1.0f : 0.5f, has("top") ? 0.0f : has("bottom") ? 1.0f : 0.5f};
}
