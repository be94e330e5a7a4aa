/*
 * Keeps a table of texts for each language code, and the chosen code. A code may be chosen before
 * its table is there: lookups then meet an empty table, and Text gives `otherwise`.
 */
#include "engine/data/Language.h"

namespace Language {
namespace {
std::unordered_map<std::string, Texts> languages;
std::string current;
}   // namespace

Event<const std::string&> Changed;

const std::string& Current() { return current; }

void Choose(const std::string& code) {
    if (code == current) return;
    // Set before the event, so that listeners who call Text get the new language.
    current = code;
    Changed(current);
}

void Add(const std::string& code, const std::string& key, std::string text) {
    languages[code][key] = std::move(text);
}

bool Has(const std::string& code) { return languages.count(code) > 0; }

const Texts& All(const std::string& code) {
    // Static, because a reference to it is returned.
    static const Texts none;
    auto language = languages.find(code);
    return language == languages.end() ? none : language->second;
}

const std::string* Find(const std::string& code, const std::string& key) {
    const Texts& texts = All(code);
    auto text = texts.find(key);
    return text == texts.end() ? nullptr : &text->second;
}

std::string Text(const std::string& key, const std::string& otherwise) {
    const std::string* found = Find(current, key);
    return found && !found->empty() ? *found : otherwise;
}

void Clear() {
    languages.clear();
    // Emptied directly and not by Choose, so no listener is called.
    current.clear();
    Changed.Clear();
}

}   // namespace Language
