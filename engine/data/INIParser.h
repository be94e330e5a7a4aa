#pragma once

#include "engine/data/DateTime.h"
#include "engine/data/OrderedMap.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

// A text that comes with the game, by its path in the assets.
struct TextAsset {
    std::string path;
};

// Settings in sections:
//
//     a line without an equals sign is a comment
//     [GameSettings]
//     volume=70
//
// Saving changes only the lines of the keys that changed; all others stay as they are and where they are. Of
// a section or key that stands there twice the first one counts. There is no sign for comments: "; note = x"
// is a key.
class INIParser {
public:
    // Written at every change instead of on Close. Each opening switches it off.
    bool saveAtOnce = false;

    // A missing file is made. These and Close throw std::runtime_error when the file can't be read or
    // written.
    void Open(const std::string& path);
    // A text of the assets as it comes with the game; changes are kept in a file of its name in the user's
    // folder. False when there is no such text; the settings are empty then and stay in memory.
    bool Open(const TextAsset& asset);
    void OpenFromString(std::string text);
    void Close();

    const std::string& FileName() const { return path; }
    const std::string& iniString() const { return content; }
    bool IsSectionExists(const std::string& section) const { return sections.Has(section); }
    bool IsKeyExists(const std::string& section, const std::string& key) const;

    // `otherwise` when the key is missing or its text is of another kind. Numbers may be written in any way.
    std::string ReadValue(const std::string& section, const std::string& key,
                          const std::string& otherwise) const;
    std::string ReadValue(const std::string& section, const std::string& key, const char* otherwise) const {
        return ReadValue(section, key, std::string(otherwise));
    }
    bool ReadValue(const std::string& section, const std::string& key,
                   bool otherwise) const;   // a number but 0 is true
    int ReadValue(const std::string& section, const std::string& key, int otherwise) const;
    int64_t ReadValue(const std::string& section, const std::string& key, int64_t otherwise) const;
    double ReadValue(const std::string& section, const std::string& key, double otherwise) const;
    DateTime ReadValue(const std::string& section, const std::string& key, const DateTime& otherwise) const;
    std::vector<uint8_t> ReadValue(const std::string& section, const std::string& key,
                                   const std::vector<uint8_t>& otherwise) const;

    void WriteValue(const std::string& section, const std::string& key, std::string value);
    void WriteValue(const std::string& section, const std::string& key, const char* value) {
        WriteValue(section, key, std::string(value));
    }
    void WriteValue(const std::string& section, const std::string& key, bool value);   // 1 or 0
    void WriteValue(const std::string& section, const std::string& key, int value);
    void WriteValue(const std::string& section, const std::string& key, int64_t value);
    void WriteValue(const std::string& section, const std::string& key, double value);
    void WriteValue(const std::string& section, const std::string& key, const DateTime& value);
    void WriteValue(const std::string& section, const std::string& key, const std::vector<uint8_t>& value);

    void KeyDelete(const std::string& section, const std::string& key);
    void SectionDelete(const std::string& section);

private:
    using Section = OrderedMap<std::string, std::string>;

    void Start(std::string newPath, std::string newContent);
    void Changed();
    void Save();
    std::string ChangedContent();
    const std::string* Find(const std::string& section, const std::string& key) const;

    mutable std::recursive_mutex mutex;   // guards everything here
    std::string path;
    std::string content;
    OrderedMap<std::string, Section> sections;
    OrderedMap<std::string, Section> changes;   // since the last save
    bool changed = false;
};
