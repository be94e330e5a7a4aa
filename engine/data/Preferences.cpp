/*
 * Holds the preferences in memory and mirrors them in one JSON file in the user's folder. Every
 * access goes through All, which loads the file when nothing is loaded yet; a change then writes
 * the whole file again.
 */
#include "engine/data/Preferences.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/runtime/Systems.h"

#include <optional>

namespace Preferences {
namespace {

using Values = OrderedMap<std::string, Value>;
std::optional<Values> values;   // read on first use
bool isDamaged = false;

std::string FilePath() { return Files::UserFolder() + "/preferences.json"; }

Values& All() {
    if (values) return *values;
    // Made before reading, so that Json::Read has a map to fill. A missing file leaves it empty
    // and does not count as damage.
    values.emplace();
    std::string text;
    isDamaged = Files::Exists(FilePath()) &&
                !(Files::Read(FilePath(), text) && Json::Read(text, *values, FilePath()));
    // Has to come before any Save, which writes to the same path.
    if (isDamaged) Files::KeepAside(FilePath());
    return *values;
}

bool Save() { return Files::Write(FilePath(), Json::Write(All(), Json::Layout::Indented) + "\n"); }

const Value& Find(const std::string& key) {
    static const Value none;
    const Value* found = All().Find(key);
    return found ? *found : none;
}

}   // namespace

bool Has(const std::string& key) { return All().Has(key); }

std::string Text(const std::string& key, const std::string& otherwise) {
    return Find(key).IsText() ? Find(key).AsText() : otherwise;
}

int Int(const std::string& key, int otherwise) { return static_cast<int>(Find(key).AsInt(otherwise)); }

bool Set(const std::string& key, const std::string& value) {
    All()[key] = value;
    return Save();
}

bool Set(const std::string& key, int value) {
    All()[key] = value;
    return Save();
}

// A key that is absent counts as deleted, and nothing is written.
bool Delete(const std::string& key) { return !All().Remove(key) || Save(); }

// All comes first because loading is what sets isDamaged.
bool WereDamaged() { return All(), isDamaged; }

// The next access reads the file again and decides anew whether it is damaged.
void Forget() { values.reset(); }

}   // namespace Preferences
