#include "engine/ui/text/TextTags.h"

#include "engine/data/Text.h"
#include "engine/ui/text/LineBreaks.h"

#include <cstdlib>

namespace {

class TagReader {
public:
    explicit TagReader(float size) { state.size = size; }

    std::vector<TextCharacter> Read(std::string_view text, bool withTags) {
        while (!text.empty()) {
            if (withTags && text[0] == '<') {
                size_t end = text.find('>');
                if (end != std::string_view::npos && Apply(text.substr(1, end - 1))) {
                    text.remove_prefix(end + 1);
                    continue;
                }
            }
            size_t next = std::min(text.find('<', 1), text.size());
            for (char32_t code : Text::Characters(text.substr(0, next))) {
                state.code = code;
                if (code != '\r') result.push_back(state);
            }
            text.remove_prefix(next);
        }
        return std::move(result);
    }

private:
    bool Apply(std::string_view tag) {
        TextCharacter changed = state;
        if (tag.starts_with("color=")) {
            if (!Color::Parse(Value(tag), changed.color)) return false;
            changed.isTinted = true;
            colors.push_back(state);
        } else if (tag.starts_with("size=")) {
            std::string value(Value(tag));
            char* end = nullptr;
            changed.size = std::strtof(value.c_str(), &end);
            if (value.empty() || *end || !(changed.size > 0 && changed.size < 1000)) return false;
            sizes.push_back(state.size);
        } else if (tag == "/color" && !colors.empty()) {
            changed.color = colors.back().color;
            changed.isTinted = colors.back().isTinted;
            colors.pop_back();
        } else if (tag == "/size" && !sizes.empty()) {
            changed.size = sizes.back();
            sizes.pop_back();
        } else if (!IsWithoutLook(tag)) {
            return false;
        }
        state = changed;
        return true;
    }

    // Texts may stress words in these ways; a label is bold as a whole or not at all.
    static bool IsWithoutLook(std::string_view tag) {
        if (tag.starts_with('/')) tag.remove_prefix(1);
        return tag == "b" || tag == "i";
    }

    // Quotation marks around the value are allowed.
    static std::string_view Value(std::string_view tag) {
        std::string_view value = tag.substr(tag.find('=') + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        return value;
    }

    TextCharacter state;
    std::vector<TextCharacter> colors;   // what was before each open tag
    std::vector<float> sizes;
    std::vector<TextCharacter> result;
};

// Both languages share the characters for quotation marks and dots, but not their looks. What stands beside
// them decides.
void UseLatinForms(std::vector<TextCharacter>& characters) {
    for (size_t i = 0; i < characters.size(); ++i) {
        char32_t code = characters[i].code;
        bool isMark = code >= 0x2018 && code <= 0x201D, isOpening = code == U'‘' || code == U'“';
        if (!isMark && code != U'…') continue;
        size_t beside = isOpening ? i + 1 : i - 1;   // wraps round at the text's start
        if (beside >= characters.size()) beside = isOpening ? i - 1 : i + 1;
        if (beside >= characters.size() || IsWide(characters[beside].code)) continue;
        if (characters[beside].code >= 0x2018 && characters[beside].code <= 0x2026 &&
            !characters[beside].isLatin)
            continue;
        characters[i].isLatin = true;
        if (isMark) continue;
        characters[i].code = '.';
        characters.insert(characters.begin() + static_cast<long>(i), 2, characters[i]);
        i += 2;
    }
}

}   // namespace

std::vector<TextCharacter> ReadTags(std::string_view text, float size, bool withTags) {
    std::vector<TextCharacter> characters = TagReader(size).Read(text, withTags);
    UseLatinForms(characters);
    return characters;
}
