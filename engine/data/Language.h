#pragma once

#include "engine/Event.h"

#include <string>
#include <unordered_map>

// The texts that the player reads, by key, in the languages of the tables that the game has added.
namespace Language {

using Texts = std::unordered_map<std::string, std::string>;   // by key

// "zh-CN", "en"; empty until one is chosen.
const std::string& Current();
// Nothing happens when it is the current one already.
void Choose(const std::string& code);
// With the new code. What is on the screen fetches its texts anew.
extern Event<const std::string&> Changed;

// A later text replaces an earlier one. Keys may be any text.
void Add(const std::string& code, const std::string& key, std::string text);
bool Has(const std::string& code);
const Texts& All(const std::string& code);   // none of a language that is not there
// None when the language lacks the key.
const std::string* Find(const std::string& code, const std::string& key);
// In the current language, `otherwise` when it lacks the key or the text is empty.
std::string Text(const std::string& key, const std::string& otherwise = {});

// For the frame loop: forgets all texts and the choice.
void Clear();

}   // namespace Language
