#pragma once

#include "engine/Color.h"

#include <string>
#include <string_view>
#include <vector>

// One character as it is to be shown.
struct TextCharacter {
    char32_t code = 0;
    float size = 0;   // font size
    Color color = White;
    bool isTinted = false;   // by a tag; otherwise it has the label's colour
    bool isLatin = false;    // a quotation mark beside Latin letters, narrower than the Chinese one
};

// Applies the tags <color=name>, <color=#RRGGBB>, <size=N> and their ends </color>, </size>, and leaves out <b>
// and <i>. What is no whole tag of these is text, so that a broken one shows where the mistake is.
std::vector<TextCharacter> ReadTags(std::string_view text, float size, bool withTags = true);
