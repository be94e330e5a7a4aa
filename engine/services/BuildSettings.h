#pragma once

#include <string>

// A key or password. It can't be logged or shown by mistake, since only Reveal gives the text.
class Secret {
public:
    explicit Secret(std::string text) : text(std::move(text)) {}
    const std::string& Reveal() const { return text; }

private:
    std::string text;
};

// What differs from build to build: addresses, identifiers and keys. They stand in build.json of the assets;
// a file of that name in the program's folder goes first, for values that are nobody else's business.
namespace BuildSettings {

// `otherwise` and one line in the log when it is set nowhere.
std::string Text(const std::string& name, const std::string& otherwise = {});
Secret Key(const std::string& name);
// For this run, over what the files say.
void Set(const std::string& name, const std::string& value);

}   // namespace BuildSettings
