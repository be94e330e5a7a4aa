#pragma once

// What kinds of characters there are for setting lines.
bool IsBlank(char32_t character);
// Chinese characters and their punctuation, as wide as high, with no spaces between words.
bool IsWide(char32_t character);
// Whether a line may end after the first and go on with the second.
bool MayBreakBetween(char32_t before, char32_t after);
