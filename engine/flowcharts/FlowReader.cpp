/*
 * Turns the text of a flowchart into blocks of steps and triggers. Read cuts the text into lines,
 * nests them by indentation, puts the variables straight into the chart and reads each remaining
 * top line as a block. From there ReadSteps and ReadStep call each other down the nesting and
 * decide what each line is. Commands and triggers are both created by Make, which finds the class
 * by the first word and fills its fields from the others. Lua code is checked while reading, but
 * not run.
 */
#include "engine/flowcharts/FlowReader.h"

#include "engine/Log.h"
#include "engine/data/Text.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/runtime/DataFile.h"

#include <algorithm>
#include <cctype>
#include <set>

namespace {

using Words = std::vector<std::string>;

std::string FirstWord(const std::string& text) { return text.substr(0, text.find(' ')); }

// What stands behind the first word.
std::string Rest(const std::string& text) {
    size_t blank = text.find(' ');
    // "wait 2" gives "2", and "wait" alone gives an empty text.
    return blank == std::string::npos ? "" : std::string(Text::Trim(text.substr(blank)));
}

std::string WithoutRemark(const std::string& text) {
    // The blank belongs to the sign, so "a//b" stays whole.
    return std::string(Text::Trim(text.substr(0, text.find(" //"))));
}

// At blanks outside of quotes and brackets.
Words SplitWords(const std::string& text) {
    // Quotes and brackets stay in the words, because ReadValue goes by them: 'say "a b" [1, 2]'
    // becomes 'say', '"a b"' and '[1, 2]'. Several blanks in a row make no empty word.
    Words words;
    int depth = 0;
    bool quoted = false, inWord = false;
    for (char c : text) {
        if (c == '"') quoted = !quoted;
        if (!quoted && (c == '[' || c == '{')) ++depth;
        if (!quoted && (c == ']' || c == '}')) --depth;
        // A surplus closing bracket makes the depth negative; the words behind it are still split.
        bool isGap = c == ' ' && !quoted && depth <= 0;
        if (!isGap && !inWord) words.emplace_back();
        if (!isGap) words.back() += c;
        inWord = !isGap;
    }
    return words;
}

// "a = b", "Gate.Open(2)", "list[1] = 3", "Gate:Open()": a name and then a sign that no command has there.
bool IsLua(const std::string& text) {
    size_t end = 0;
    auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    while (end < text.size() && isLetter(text[end])) ++end;
    size_t sign = text.find_first_not_of(' ', end);
    if (end == 0 || sign == std::string::npos) return false;
    // "=" and "," may stand behind blanks, the other signs only directly at the name. So
    // "Gate.Open(2)" is Lua, but "turn [1, 2]" is a command with a list, and in "turn speed=2" the
    // first sign found is the "s".
    return text[sign] == '=' || text[sign] == ',' || (sign == end && std::string(".([:").find(text[end]) < 4);
}

// The colon behind the speaker: followed by a blank or the end, or a full-width one.
size_t FindColon(const std::string& text, size_t& length) {
    for (size_t i = 0; i < text.size(); ++i) {
        // A quote, bracket or "=" before any colon means a command or Lua, so the colon in 'say
        // "a: b"' is not taken for a speaker's.
        if (std::string("\"'(){}=").find(text[i]) != std::string::npos) break;
        // The full-width colon has three bytes in UTF-8. Callers add `length` to the place of the
        // colon to find the text; it means nothing if no colon is found.
        length = text.compare(i, 3, "：") == 0 ? 3 : 1;
        if (length == 3 || (text[i] == ':' && (i + 1 == text.size() || text[i + 1] == ' '))) return i;
    }
    return std::string::npos;
}

// "en", "zh-CN"
bool IsLanguage(const std::string& code) {
    // The size is tested first, so both letters exist. A speaker called "Al" is no language
    // because of the capital.
    return (code.size() == 2 || (code.size() == 5 && code[2] == '-')) &&
           std::islower(static_cast<unsigned char>(code[0])) &&
           std::islower(static_cast<unsigned char>(code[1]));
}

// The field for a value without a name.
const FieldInfo* FirstFree(const Type& type, const std::set<const FieldInfo*>& given) {
    for (const FieldInfo* field : type.Fields()) {
        if (field->set && !given.count(field)) return field;
    }
    return nullptr;
}

// The class that a word of the file names: letter case and the kind at its end may differ.
const Type* FindClass(const Type& base, const std::string& word, const std::string& kind) {
    for (const Type* type : Type::DerivedFrom(base)) {
        const std::string& name = type->Name();
        // With the kind "Command", both "wait" and "waitcommand" find WaitCommand.
        if (Text::SameIgnoringCase(name, word) || Text::SameIgnoringCase(name, word + kind)) return type;
    }
    return nullptr;
}

}   // namespace

std::string FillIn(const std::string& text,
                   const std::function<std::string(const std::string& code)>& write) {
    std::string filled;
    for (size_t at = 0; at < text.size(); ++at) {
        size_t end = text[at] == '{' ? text.find('}', at) : std::string::npos;
        // This has to be tested before the code in braces. One brace is written and both are
        // passed, here and by the loop: "{{a}" becomes "{a}".
        if (text.compare(at, 2, "{{") == 0) {
            filled += text[at++];
        } else if (end != std::string::npos) {
            // In "Hi {name}!" the braces are at 3 and 8, so four characters from 4 on are the
            // code. It ends at the first "}". A brace that is never closed is copied as it is.
            filled += write(text.substr(at + 1, end - at - 1));
            at = end;
        } else {
            filled += text[at];
        }
    }
    return filled;
}

FlowReader::FlowReader(Flowchart& chart, std::string source) : chart(chart) {
    reader.source = std::move(source);
    reader.origin = chart.object;
}

void FlowReader::Mistake(const Line& line, const std::string& message) {
    Value place;
    place.line = line.number;
    reader.Mistake(place, message);
}

std::vector<std::unique_ptr<FlowBlock>> FlowReader::Read(const std::string& text) {
    std::vector<Line> flat = SplitLines(text);
    size_t at = 0;
    std::vector<Line> lines = Nest(flat, at, 0);
    // Variables may be used above the line that declares them.
    std::erase_if(lines, [this](const Line& line) { return ReadVariable(line); });
    declaredVariables = &chart.variables;
    for (const Line& line : lines) ReadBlock(line);
    declaredVariables = nullptr;
    // A member is not moved by a plain return, and the unique_ptrs in it can't be copied.
    return std::move(blocks);
}

std::vector<FlowReader::Line> FlowReader::SplitLines(const std::string& text) {
    std::vector<Line> lines;
    int number = 0;
    for (const std::string& raw : Text::Lines(text)) {
        Line line;
        // Empty lines and remarks are counted too, though they are dropped below, so that messages
        // name the line of the file.
        line.number = ++number;
        for (char c : raw) {
            if (c != ' ' && c != '\t') break;
            line.indent += c == '\t' ? 4 : 1;
        }
        line.text = Text::Trim(raw);
        if (!line.text.empty() && !line.text.starts_with("//")) lines.push_back(std::move(line));
    }
    return lines;
}

std::vector<FlowReader::Line> FlowReader::Nest(const std::vector<Line>& lines, size_t& at, size_t indent) {
    std::vector<Line> nested;
    while (at < lines.size() && lines[at].indent >= indent) {
        nested.push_back(lines[at++]);
        // `at` is shared by all levels, so each goes on where the deeper one ended. Whatever is
        // deeper than a line belongs to it, even if unevenly indented: with indents 0, 4, 2, 0 the
        // second and third lines both stand below the first, side by side.
        if (at < lines.size() && lines[at].indent > nested.back().indent) {
            nested.back().below = Nest(lines, at, nested.back().indent + 1);
        }
    }
    return nested;
}

bool FlowReader::ReadVariable(const Line& line) {
    constexpr std::pair<const char*, FlowVariable::Kind> kinds[] = {{"bool", FlowVariable::Kind::Bool},
                                                                    {"int", FlowVariable::Kind::Int},
                                                                    {"float", FlowVariable::Kind::Float},
                                                                    {"string", FlowVariable::Kind::String}};
    auto kind = std::find_if(std::begin(kinds), std::end(kinds),
                             [&](auto& known) { return FirstWord(line.text) == known.first; });
    if (kind == std::end(kinds)) return false;
    std::string rest = WithoutRemark(Rest(line.text));
    // Without "=" find gives npos, which becomes the length here: the whole rest is then the name.
    size_t equals = std::min(rest.find('='), rest.size());
    std::string name(Text::Trim(rest.substr(0, equals)));
    // Indexed by the kind, so the order has to be that of FlowVariable::Kind. The variable has its
    // kind and a first value before Set tries the given one.
    const Value first[] = {false, 0, 0.0, ""};
    FlowVariable& variable = chart.variables[name];
    variable.kind = kind->second;
    variable.value = first[static_cast<int>(kind->second)];
    if (equals == rest.size()) return true;
    Value given = ReadValue(line, std::string(Text::Trim(rest.substr(equals + 1))));
    if (!variable.Set(given)) Mistake(line, name + " can't begin with " + given.ToText());
    return true;
}

void FlowReader::ReadBlock(const Line& line) {
    auto block = std::make_unique<FlowBlock>();
    std::string head = WithoutRemark(line.text);
    // "Alarm on message Help" gives the block Alarm and the trigger words "message Help". Without
    // " on " the whole head is the name.
    size_t on = head.find(" on ");
    block->name = head.substr(0, on);
    if (on != std::string::npos) ReadTrigger(line, head.substr(on + 4), *block);
    block->steps = ReadSteps(line.below);
    bool isKnown =
        std::any_of(blocks.begin(), blocks.end(), [&](auto& other) { return other->name == block->name; });
    if (isKnown) Mistake(line, "there are two blocks '" + block->name + "'");
    blocks.push_back(std::move(block));
}

void FlowReader::ReadTrigger(const Line& line, const std::string& words, FlowBlock& block) {
    std::unique_ptr<FlowTrigger> trigger = Make<FlowTrigger>(line, words, "Trigger");
    // The block stays without this trigger, and its steps are still read.
    if (!trigger) return;
    trigger->chart = &chart;
    trigger->block = block.name;
    block.triggers.push_back(std::move(trigger));
}

std::vector<FlowStep> FlowReader::ReadSteps(const std::vector<Line>& lines) {
    std::vector<FlowStep> steps;
    for (const Line& line : lines) {
        FlowStep step;
        step.line = line.number;
        std::string word = FirstWord(line.text);
        if (word == "else" || word == "elseif") {
            // An "else" makes no step of its own but adds a branch to the step read just before
            // it.
            ReadElse(line, steps);
        } else if (ReadStep(line, step)) {
            steps.push_back(std::move(step));
        }
    }
    return steps;
}

bool FlowReader::ReadStep(const Line& line, FlowStep& step) {
    std::string word = FirstWord(line.text), rest = Rest(line.text);
    // The order decides. Speech comes first, so "if so: Run" is spoken by "if so". Lua comes
    // before commands, so "wait = 3" sets a variable although there is a command of that name.
    if (ReadSpeech(line, step)) return true;
    if (line.text == "choose") return ReadChoice(line, step);
    if (word == "if") {
        step.kind = FlowStep::Kind::If;
        // The condition belongs to the first branch, not to the step; "elseif" and "else" add
        // further branches. A loop has just one condition and keeps it in the step itself.
        return ReadCondition(line, rest, step.body.emplace_back());
    }
    if (word == "while") {
        step.kind = FlowStep::Kind::While;
        return ReadCondition(line, rest, step);
    }
    if (word == "lua") return ReadLua(line, rest, step);
    if (IsLua(line.text)) return ReadLua(line, line.text, step);
    return ReadCommand(line, step);
}

void FlowReader::ReadElse(const Line& line, std::vector<FlowStep>& before) {
    // A last branch with empty code is an "else", and nothing can follow it. An If step gets its
    // first branch in ReadStep, so there is one to look at.
    bool isOpen = !before.empty() && before.back().kind == FlowStep::Kind::If &&
                  !before.back().body.back().code.empty();
    if (!isOpen) {
        Mistake(line, "there is no 'if' above this '" + FirstWord(line.text) + "'");
    } else if (FirstWord(line.text) == "elseif") {
        ReadCondition(line, Rest(line.text), before.back().body.emplace_back());
    } else {
        before.back().body.emplace_back().body = ReadSteps(line.below);
    }
}

bool FlowReader::ReadChoice(const Line& line, FlowStep& step) {
    step.kind = FlowStep::Kind::Choose;
    for (const Line& option : line.below) {
        FlowStep& offered = step.body.emplace_back();
        offered.kind = FlowStep::Kind::Branch;
        offered.line = option.number;
        // ReadTexts takes the translations away and leaves the lines that run when this option is
        // chosen.
        offered.body = ReadSteps(ReadTexts(option, option.text, offered));
    }
    if (step.body.empty()) Mistake(line, "there is nothing to choose below");
    return !step.body.empty();
}

bool FlowReader::ReadSpeech(const Line& line, FlowStep& step) {
    size_t length = 0, colon = FindColon(line.text, length);
    if (colon == std::string::npos) return false;
    step.kind = FlowStep::Kind::Say;
    step.speaker = Text::Trim(line.text.substr(0, colon));
    std::string text(Text::Trim(line.text.substr(colon + length)));
    if (text.empty()) Mistake(line, "expected a text behind '" + step.speaker + ":'");
    for (const Line& rest : ReadTexts(line, text, step)) {
        Mistake(rest, "expected the same text in another language, such as 'en: Hello'");
    }
    // True even after a mistake, or ReadStep would go on and try the line as a command.
    return true;
}

// Takes the text and the translations that stand first below it; gives the lines after those.
std::vector<FlowReader::Line> FlowReader::ReadTexts(const Line& line, const std::string& text,
                                                    FlowStep& step) {
    step.texts[""] = text;
    std::vector<Line> below = line.below;
    while (!below.empty()) {
        size_t length = 0, colon = FindColon(below[0].text, length);
        // The first line that is no translation ends them: below an option, "Mira: Hi" is already
        // a step. A later "en: Hi" is then speech too.
        if (colon == std::string::npos || !IsLanguage(below[0].text.substr(0, colon))) break;
        step.texts[below[0].text.substr(0, colon)] = Text::Trim(below[0].text.substr(colon + length));
        below.erase(below.begin());
    }
    for (auto& [language, written] : step.texts) {
        // FillIn only serves to find the code in braces here; its result is dropped. With "return"
        // in front, Lua accepts just expressions. Mistakes in translations are reported at the
        // line of the main text.
        FillIn(written, [&](const std::string& code) {
            CheckLua("return " + code, line);
            return code;
        });
    }
    return below;
}

bool FlowReader::ReadCondition(const Line& line, const std::string& code, FlowStep& step) {
    step.line = line.number;
    step.code = code;
    // The lines below are read before the condition is judged, so their mistakes are reported even
    // if the step is then dropped.
    step.body = ReadSteps(line.below);
    if (code.empty()) Mistake(line, "expected a condition");
    return !code.empty() && CheckLua("return " + code, line);
}

bool FlowReader::ReadLua(const Line& line, std::string code, FlowStep& step) {
    int last = line.number;
    std::function<void(const std::vector<Line>&)> add = [&](const std::vector<Line>& lines) {
        for (const Line& piece : lines) {
            code.append(static_cast<size_t>(piece.number - last), '\n').append(piece.text);
            last = piece.number;
            add(piece.below);
        }
    };
    add(line.below);
    step.kind = FlowStep::Kind::Lua;
    step.code = code;
    return CheckLua(code, line);
}

bool FlowReader::CheckLua(const std::string& code, const Line& line) {
    std::string mistake = LuaEnvironment::FindMistake(code, reader.source, line.number);
    if (!mistake.empty()) Log::Error(mistake);
    return mistake.empty();
}

bool FlowReader::ReadCommand(const Line& line, FlowStep& step) {
    // Each such line is reported, but the command itself is still made.
    for (const Line& below : line.below) Mistake(below, "nothing can stand below a command");
    step.command = Make<FlowCommand>(line, line.text, "Command");
    if (step.command) step.command->chart = &chart;
    return step.command != nullptr;
}

template <class Base>
std::unique_ptr<Base> FlowReader::Make(const Line& line, const std::string& text, const char* kind) {
    Words words = SplitWords(WithoutRemark(text));
    const Type* type = words.empty() ? nullptr : FindClass(Type::Of<Base>(), words[0], kind);
    if (!type) {
        Mistake(line, std::string("there is no Flow") + kind + " '" + FirstWord(text) + "'");
        return nullptr;
    }
    std::unique_ptr<Base> made = type->Make<Base>();
    words.erase(words.begin());
    ReadFields(line, words, *type, *made);
    return made;
}

void FlowReader::ReadFields(const Line& line, const Words& words, const Type& type, Referable& target) {
    std::set<const FieldInfo*> given;
    for (const std::string& word : words) {
        // A word in quotes has no name, so '"a=b"' is one text.
        size_t equals = word[0] == '"' ? std::string::npos : word.find('=');
        const FieldInfo* field = type.FindField(word.substr(0, equals), true);
        std::string text = equals == std::string::npos ? word : word.substr(equals + 1);
        // In "wait 2 real", "2" names no field and goes to the first free one, `seconds`, while
        // "real" names a bool and sets it to true. The bare name of any other field counts as a
        // value.
        if (equals == std::string::npos && field && field->typeName == "bool") {
            text = "true";
        } else if (equals == std::string::npos) {
            field = FirstFree(type, given);
        }
        if (!field || !field->set) {
            Mistake(line, type.Name() + " has no place for '" + word + "'");
            continue;
        }
        // Named fields are remembered too, so in "wait seconds=2 true" the "true" goes on to
        // `real`.
        given.insert(field);
        field->set(&target, ReadValue(line, text), reader);
    }
}

// Numbers, "texts" and [lists] as in other data files; any other word is a text.
Value FlowReader::ReadValue(const Line& line, const std::string& text) {
    Value value = text;
    double number = 0;
    if (text == "true" || text == "false") {
        value = text == "true";
    } else if (text[0] == '"' || text[0] == '[' || text[0] == '{' || Text::Read(text, number)) {
        value = ParseData(text, reader.source + ":" + std::to_string(line.number));
    }
    // Set last, because the assignments above replace the whole value.
    value.line = line.number;
    return value;
}
