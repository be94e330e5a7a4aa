#pragma once

#include "engine/data/DateTime.h"
#include "engine/data/OrderedMap.h"

#include <cstdint>
#include <mutex>
#include <string>
#include <vector>

// Settings in sections:
//
//     a line without an equals sign is a comment
//     [GameSettings]
//     volume=70
//
// Saving changes only the lines of the keys that changed; all others stay as they are and where they are. Of
// a section or key that stands there twice the first one counts. There is no sign for comments: "; note = x"
// is a key.
class IniFile {
public:
    // Written at every change instead of on Close. Each opening switches it off.
    bool saveAtOnce = false;

    // A missing file is made. These and Close throw std::runtime_error when the file can't be read or
    // written.
    void Open(const std::string& path);
    // A text of the assets as it comes with the game; changes are kept in a file of its name in the user's
    // folder. False when there is no such text; the settings are empty then and stay in memory.
    bool OpenAsset(const std::string& path);
    void OpenText(std::string text);
    void Close();

    const std::string& Path() const { return path; }
    const std::string& Content() const { return content; }
    bool HasSection(const std::string& section) const { return sections.Has(section); }
    bool Has(const std::string& section, const std::string& key) const;

    // `otherwise` when the key is missing or its text is of another kind. Numbers may be written in any way.
    std::string Read(const std::string& section, const std::string& key, const std::string& otherwise) const;
    std::string Read(const std::string& section, const std::string& key, const char* otherwise) const {
        return Read(section, key, std::string(otherwise));
    }
    bool Read(const std::string& section, const std::string& key,
              bool otherwise) const;   // a number but 0 is true
    int Read(const std::string& section, const std::string& key, int otherwise) const;
    int64_t Read(const std::string& section, const std::string& key, int64_t otherwise) const;
    double Read(const std::string& section, const std::string& key, double otherwise) const;
    DateTime Read(const std::string& section, const std::string& key, const DateTime& otherwise) const;
    std::vector<uint8_t> Read(const std::string& section, const std::string& key,
                              const std::vector<uint8_t>& otherwise) const;

    void Write(const std::string& section, const std::string& key, std::string value);
    void Write(const std::string& section, const std::string& key, const char* value) {
        Write(section, key, std::string(value));
    }
    void Write(const std::string& section, const std::string& key, bool value);   // 1 or 0
    void Write(const std::string& section, const std::string& key, int value);
    void Write(const std::string& section, const std::string& key, int64_t value);
    void Write(const std::string& section, const std::string& key, double value);
    void Write(const std::string& section, const std::string& key, const DateTime& value);
    void Write(const std::string& section, const std::string& key, const std::vector<uint8_t>& value);

    void Delete(const std::string& section, const std::string& key);
    void DeleteSection(const std::string& section);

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
