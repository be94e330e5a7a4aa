#pragma once

#include <string_view>

struct ImFont;

// The letters of developer windows. Chinese has thousands of them, so only those that occur are drawn into
// the font's picture; a new one shows from the next frame on.
namespace DevFonts {

ImFont* Find(int pixels);
void Need(std::string_view text);
// Before a frame. True when the picture has changed.
bool Refresh();
void Clear();

}   // namespace DevFonts
