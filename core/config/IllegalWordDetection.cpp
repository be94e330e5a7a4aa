#include "core/config/IllegalWordDetection.h"

#include "engine/data/Text.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <unordered_set>

namespace IllegalWordDetection {
namespace {

// What may stand between the letters of a word.
constexpr std::u16string_view skipList =
    u" \t\r\n~!@#$%^&*()_+-=【】、{}|;':\""
    u"，。、《》？αβγδεζηθικλμνξοπρστυφχψωΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠΡΣ"
    u"ΤΥΦΧΨΩ。，、；：？！…—·ˉ¨‘’“”々～‖∶＂＇｀｜〃〔〕〈〉《》「」『』．〖〗【】（）"
    u"［］｛｝ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩⅪⅫ⒈⒉⒊⒋⒌⒍⒎⒏⒐⒑⒒⒓⒔⒕⒖⒗⒘⒙⒚⒛㈠㈡㈢㈣㈤㈥㈦㈧㈨㈩①②"
    u"③④⑤⑥⑦⑧⑨⑩⑴⑵⑶⑷⑸⑹⑺⑻⑼⑽⑾⑿⒀⒁⒂⒃⒄⒅⒆⒇≈≡≠＝≤≥＜＞≮≯∷±＋－×÷／∫∮∝"
    u"∞∧∨∑∏∪∩∈∵∴⊥∥∠⌒⊙≌∽√§№☆★○●◎◇◆□℃‰€■△▲※→←↑↓〓¤°＃＆＠＼︿＿"
    u"￣―♂♀┌┍┎┐┑┒┓─┄┈├┝┞┟┠┡┢┣│┆┊┬┭┮┯┰┱┲┳┼┽┾┿╀╁╂╃└┕┖┗┘┙┚"
    u"┛━┅┉┤┥┦┧┨┩┪┫┃┇┋┴┵┶┷┸┹┺┻╋╊╉╈╇╆╅╄";

constexpr size_t Units = 0x10000;
using Bits = std::array<uint8_t, Units>;

// What is known of each character, so that most of a text is passed over without looking for words. Bit 7
// stands for the eighth place or length and all beyond.
Bits places;    // bit i: the character stands at place i of some word
Bits lengths;   // bit i: a word of length i + 1 begins with it
Bits longest;   // the greatest of these lengths, at most 8
std::bitset<Units> endsWord;
std::bitset<Units> isSkipped;
std::unordered_set<std::u16string> words;

void Add(std::u16string word) {
    for (size_t i = 0; i < word.size(); ++i) places[word[i]] |= 1 << std::min<size_t>(i, 7);
    size_t length = std::min<size_t>(word.size(), 8);
    lengths[word[0]] |= 1 << (length - 1);
    longest[word[0]] = std::max(longest[word[0]], static_cast<uint8_t>(length));
    endsWord.set(word.back());
    words.insert(std::move(word));
}

// The length of the shortest word of several letters that begins at `start`, with what is skipped inside it;
// 0 without one.
size_t LengthAt(const std::u16string& text, size_t start) {
    char16_t first = text[start];
    std::u16string candidate(1, first);
    for (size_t at = start + 1; at < text.size(); ++at) {
        char16_t c = text[at];
        if (isSkipped[c]) continue;
        size_t place = candidate.size();
        if (places[c] >> std::min<size_t>(place, 7) == 0) return 0;
        candidate += c;
        if (lengths[first] >> std::min<size_t>(place - 1, 7) != 0 && endsWord[c]) {
            if (words.count(candidate)) return at + 1 - start;
        } else if (place > longest[first]) {
            return 0;
        }
    }
    return 0;
}

}   // namespace

bool EnsuranceLower(const std::string& text) {
    return std::ranges::any_of(text, [](char c) { return c >= 'A' && c <= 'Z'; });
}

std::string OriginalToLower(std::string text) {
    for (char& c : text) {
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c - 'A' + 'a');
    }
    return text;
}

void Init(const std::vector<std::string>& badwords) {
    for (const std::string& word : badwords) {
        if (!word.empty()) Add(Text::ToUtf16(OriginalToLower(word)));
    }
    for (char16_t c : skipList) isSkipped.set(c);
}

static std::u16string Lower(const std::string& text) {
    return Text::ToUtf16(EnsuranceLower(text) ? Text::ToLower(text) : text);
}

std::map<int, int> DetectIllegalWords(const std::string& text) {
    std::map<int, int> found;
    std::u16string units = Lower(text);
    for (size_t at = 0; at < units.size(); ++at) {
        if (!(places[units[at]] & 1)) continue;
        size_t length = LengthAt(units, at);
        if (length == 0 && lengths[units[at]] & 1) length = 1;
        if (length == 0) continue;
        found[static_cast<int>(at)] = static_cast<int>(length);
        at += length - 1;
    }
    return found;
}

std::string Filter(const std::string& text, const std::string& mask) {
    std::map<int, int> found = DetectIllegalWords(text);
    if (found.empty()) return text;
    std::u16string units = Text::ToUtf16(text);
    char16_t cover = Text::ToUtf16(mask).at(0);
    for (auto& [start, length] : found) {
        std::fill_n(units.begin() + start, length, cover);
    }
    return Text::FromUtf16(units);
}

}   // namespace IllegalWordDetection
