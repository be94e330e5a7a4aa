#include "engine/services/BuildSettings.h"

#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/services/Service.h"

namespace {

// A service only in that it is read anew for each run.
struct Settings {
    Value values;

    Settings() {
        for (const std::string& folder : {Files::AssetFolder(), Files::ProgramFolder()}) {
            std::string text, path = folder + "/build.json";
            if (!Files::Read(path, text)) continue;
            // A parser's message could quote a key.
            Value read = Json::Parse(text, "");
            if (!read.IsMap()) Log::Error(path, " is no valid JSON group");
            for (auto& [name, value] : read.AsMap()) values.Set(name, value);
        }
    }
};

}   // namespace

std::string BuildSettings::Text(const std::string& name, const std::string& otherwise) {
    const Value& value = Service<Settings>().values[name];
    if (value.IsText()) return value.AsText();
    Log::WarningOnce("the build setting '" + name + "' is missing");
    return otherwise;
}

Secret BuildSettings::Key(const std::string& name) { return Secret(Text(name)); }

void BuildSettings::Set(const std::string& name, const std::string& value) {
    Service<Settings>().values.Set(name, value);
}
