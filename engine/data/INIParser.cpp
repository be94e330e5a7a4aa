/*
 * Reads INI text into sections of keys and writes changes back into the original lines, so that
 * comments and order outlast a save. Start fills `sections`, which answers the reads. A write goes
 * there and into `changes`, and Save weaves the latter into `content` and stores the result if
 * there is a path. A deletion shows as a line whose key or section is no longer in `sections`. One
 * mutex guards it all.
 */
#include "engine/data/INIParser.h"

#include "engine/data/Files.h"
#include "engine/data/Hash.h"
#include "engine/data/Text.h"

#include <algorithm>
#include <stdexcept>

namespace {

struct Line {
    enum class Kind { Section, Key, Comment };

    explicit Line(std::string_view given) : text(Text::Trim(given)) {
        size_t equals = text.find('=');
        // Checked before the equals sign, so "[a=b]" is a section. "[]" is too short for one and
        // stays a comment, as do blank lines and those with nothing before '='.
        if (text.size() >= 3 && text.front() == '[' && text.back() == ']') {
            kind = Kind::Section;
            name = text.substr(1, text.size() - 2);
        } else if (equals != std::string::npos &&
                   !Text::Trim(std::string_view(text).substr(0, equals)).empty()) {
            kind = Kind::Key;
            name = Text::Trim(std::string_view(text).substr(0, equals));
            value = Text::Trim(std::string_view(text).substr(equals + 1));
        }
    }

    Kind kind = Kind::Comment;
    std::string text, name, value;
};

// Writes the entries out and empties them. ChangedContent counts on the emptying: its last loop
// would otherwise write the section a second time.
template <class Map>
void Append(std::string& text, Map* entries) {
    if (!entries) return;
    for (auto& [key, value] : *entries) text += key + "=" + value + "\n";
    entries->Clear();
}

}   // namespace

void INIParser::Open(const std::string& newPath) {
    std::string text;
    if (!Files::Exists(newPath)) {
        if (!Files::Write(newPath, "")) throw std::runtime_error(newPath + " can't be made");
    } else if (!Files::Read(newPath, text)) {
        throw std::runtime_error(newPath + " can't be read");
    }
    Start(newPath, std::move(text));
}

bool INIParser::Open(const TextAsset& asset) {
    const std::string& assetPath = asset.path;
    std::string text;
    bool found = Files::ReadAsset(assetPath, text);
    // The player's copy goes by the last part of the path: "ConfigFiles/cfg_BossInfo" is kept as
    // "cfg_BossInfo" in the user folder. If it is there, its text takes the place of the asset's,
    // and saves go to it, not to the assets.
    std::string kept = Files::UserFolder() + "/" + assetPath.substr(assetPath.rfind('/') + 1);
    if (found) Files::Read(kept, text);
    // Without an asset the path stays empty, so that Save writes no file.
    Start(found ? kept : "", std::move(text));
    return found;
}

void INIParser::OpenFromString(std::string text) { Start("", std::move(text)); }

void INIParser::Start(std::string newPath, std::string newContent) {
    std::lock_guard lock(mutex);
    path = std::move(newPath);
    content = std::move(newContent);
    // A byte order mark would stand before the first '[' and keep that line from being seen as a
    // section.
    if (content.starts_with("\xEF\xBB\xBF")) content.erase(0, 3);
    saveAtOnce = changed = false;
    sections.Clear();
    changes.Clear();
    Section* current = nullptr;
    for (const std::string& text : Text::Lines(content)) {
        Line line(text);
        if (line.kind == Line::Kind::Section) {
            // The first section of a name counts, and the first key in it. Keys of a repeated
            // section, like those above the first one, are not read.
            current = sections.Has(line.name) ? nullptr : &sections[line.name];
        } else if (line.kind == Line::Kind::Key && current && !current->Has(line.name)) {
            (*current)[line.name] = line.value;
        }
    }
}

void INIParser::Close() {
    std::lock_guard lock(mutex);
    // Has to come before the path is cleared, which Save needs. `sections` is left alone, so the
    // values can still be read afterwards.
    Save();
    path.clear();
    content.clear();
}

// Callers hold the mutex.
void INIParser::Changed() {
    changed = true;
    if (saveAtOnce) Save();
}

void INIParser::Save() {
    if (!changed) return;
    // The merged text becomes the base for the next save, which is why `changes` can be emptied
    // after it.
    content = ChangedContent();
    changes.Clear();
    changed = false;
    if (!path.empty() && !Files::Write(path, content)) throw std::runtime_error(path + " can't be written");
}

// Copies `content` line by line: changed keys get their new value in place, deleted ones go, new
// keys follow at the end of their section, and new sections at the end of the text.
std::string INIParser::ChangedContent() {
    std::string text;
    Section* pending = nullptr;         // changes of the section that is being copied
    const Section* current = nullptr;   // none outside of sections and in deleted ones
    // True within deleted sections and for deleted keys. Keys above the first section meet the
    // initial false and are copied.
    bool dropping = false;
    auto addPending = [&] {
        if (!pending || pending->IsEmpty()) return;
        // Takes off the blank lines at the section's end, so that a new y=2 comes right below x=1
        // and the blank line after both.
        text.erase(text.find_last_not_of("\r\n") + 1);
        text += '\n';
        Append(text, pending);
        text += '\n';
    };
    for (const std::string& given : Text::Lines(content)) {
        Line line(given);
        if (line.kind == Line::Kind::Section) {
            // The section before this line ends here, so its new keys must be written before
            // `pending` moves on.
            addPending();
            pending = changes.Find(line.name);
            current = sections.Find(line.name);
            dropping = !current;
        } else if (line.kind == Line::Kind::Key && pending && pending->Has(line.name)) {
            text += line.name + "=" + (*pending)[line.name] + "\n";
            // Done with, or addPending would write the key again.
            pending->Remove(line.name);
            continue;
        } else if (line.kind == Line::Kind::Key && current) {
            dropping = !current->Has(line.name);
        }
        if (line.kind == Line::Kind::Comment || !dropping) text += line.text + "\n";
    }
    addPending();
    // Sections met in the text have been emptied by now; what is left is new to it.
    for (auto& [name, section] : changes) {
        if (section.IsEmpty()) continue;
        text += "\n[" + name + "]\n";
        Append(text, &section);
    }
    return text;
}

// Callers hold the mutex, and the pointer is good until the entry is changed or removed.
const std::string* INIParser::Find(const std::string& section, const std::string& key) const {
    const Section* found = sections.Find(section);
    return found ? found->Find(key) : nullptr;
}

bool INIParser::IsKeyExists(const std::string& section, const std::string& key) const {
    std::lock_guard lock(mutex);
    return Find(section, key) != nullptr;
}

std::string INIParser::ReadValue(const std::string& section, const std::string& key,
                                 const std::string& otherwise) const {
    std::lock_guard lock(mutex);
    const std::string* found = Find(section, key);
    return found ? *found : otherwise;
}

bool INIParser::ReadValue(const std::string& section, const std::string& key, bool otherwise) const {
    int number = 0;
    return Text::Read(ReadValue(section, key, ""), number) ? number != 0 : otherwise;
}

int INIParser::ReadValue(const std::string& section, const std::string& key, int otherwise) const {
    // Read with 64 bits first, so that a number too large for int, such as 3000000000, gives
    // `otherwise` instead of a wrapped value.
    int64_t number = ReadValue(section, key, int64_t{otherwise});
    return number == static_cast<int>(number) ? static_cast<int>(number) : otherwise;
}

int64_t INIParser::ReadValue(const std::string& section, const std::string& key, int64_t otherwise) const {
    int64_t number = 0;
    return Text::ReadLoosely(ReadValue(section, key, ""), number) ? number : otherwise;
}

double INIParser::ReadValue(const std::string& section, const std::string& key, double otherwise) const {
    double number = 0;
    return Text::ReadLoosely(ReadValue(section, key, ""), number) ? number : otherwise;
}

DateTime INIParser::ReadValue(const std::string& section, const std::string& key,
                              const DateTime& otherwise) const {
    std::string text = ReadValue(section, key, "");
    DateTime read;
    // "05/31/2024 08:30:00"
    if (text.size() >= 10 && text[2] == '/' && text[5] == '/') {
        // Turns "05/31/2024 08:30:00" into "2024-05-31 08:30:00" for ReadIso. The check of the
        // size above keeps these positions within the text.
        text = text.substr(6, 4) + "-" + text.substr(0, 2) + "-" + text.substr(3, 2) + text.substr(10);
    }
    if (!DateTime::ReadIso(text, read)) return otherwise;
    // Keeps what the clock shows and marks it as local.
    return DateTime::FromTicks(read.Ticks(), DateTime::Clock::Local);
}

std::vector<uint8_t> INIParser::ReadValue(const std::string& section, const std::string& key,
                                          const std::vector<uint8_t>& otherwise) const {
    std::string bytes;
    // A missing key reads as "", which FromHex accepts as no bytes, so its absence has to be asked
    // for separately. A key with an empty value gives an empty list.
    if (!IsKeyExists(section, key) || !HashUtils::FromHex(ReadValue(section, key, ""), bytes))
        return otherwise;
    return {bytes.begin(), bytes.end()};
}

void INIParser::WriteValue(const std::string& section, const std::string& key, std::string value) {
    std::lock_guard lock(mutex);
    // What stands behind a line break would be taken for another line next time.
    std::replace_if(
        value.begin(), value.end(), [](char c) { return c == '\n' || c == '\r'; }, ' ');
    // `sections` serves the reads from now on, `changes` the next save.
    for (auto* map : {&sections, &changes}) {
        Section& entries = (*map)[section];
        entries.Remove(key);
        entries[key] = value;
    }
    Changed();
}

void INIParser::WriteValue(const std::string& section, const std::string& key, bool value) {
    WriteValue(section, key, std::string(value ? "1" : "0"));
}
void INIParser::WriteValue(const std::string& section, const std::string& key, int value) {
    WriteValue(section, key, Text::Write(value));
}
void INIParser::WriteValue(const std::string& section, const std::string& key, int64_t value) {
    WriteValue(section, key, Text::Write(value));
}
void INIParser::WriteValue(const std::string& section, const std::string& key, double value) {
    WriteValue(section, key, Text::Write(value));
}
void INIParser::WriteValue(const std::string& section, const std::string& key, const DateTime& value) {
    // Month first, the form that ReadValue turns round. Fractions of a second and the kind of
    // clock are not kept.
    WriteValue(section, key, value.Format("MM/dd/yyyy HH:mm:ss"));
}
void INIParser::WriteValue(const std::string& section, const std::string& key,
                           const std::vector<uint8_t>& value) {
    WriteValue(section, key, HashUtils::ToHex({reinterpret_cast<const char*>(value.data()), value.size()}));
}

void INIParser::KeyDelete(const std::string& section, const std::string& key) {
    std::lock_guard lock(mutex);
    // IsKeyExists locks the mutex again, so it has to be of a kind that one thread may take twice.
    // Leaving here also spares a save when nothing changes.
    if (!IsKeyExists(section, key)) return;
    sections.Find(section)->Remove(key);
    // A value not saved yet must go as well, or the next save would bring the key back.
    if (Section* entries = changes.Find(section)) entries->Remove(key);
    Changed();
}

void INIParser::SectionDelete(const std::string& section) {
    std::lock_guard lock(mutex);
    if (!sections.Remove(section)) return;
    // Drops unsaved values too, which would otherwise make the section appear again at the next
    // save.
    changes.Remove(section);
    Changed();
}
