#pragma once

#include <map>
#include <string>
#include <vector>

// Finds banned words in texts that players enter, in one pass. Capitals don't matter, nor do blanks and signs
// between the letters of a word. Places and lengths count UTF-16 units.
namespace IllegalWordDetection {

// Adds to the words that are known.
void Init(const std::vector<std::string>& badwords);
// By the place of its start the length of each word found. The shortest word at a place counts, and the
// search goes on behind it.
std::map<int, int> DetectIllegalWords(const std::string& text);
// The text with the first character of `mask` in place of all that belongs to such words.
std::string Filter(const std::string& text, const std::string& mask);

bool EnsuranceLower(const std::string& text);    // whether it holds an ASCII capital
std::string OriginalToLower(std::string text);   // lowers only those

}   // namespace IllegalWordDetection
