#pragma once

#include "engine/Component.h"

#include <map>
#include <set>
#include <string>

struct ScreenText;

// Reads along while somebody plays: warns once of each text that has come to rest and can't be read well, and
// takes a picture whenever a screen shows something new.
class ScreenCheck : public Component {
public:
    std::string pictures;   // a folder; none are taken without one

    void OnStart() override;

private:
    Routine Watch();
    std::string Look();
    bool Report(const ScreenText& text, const std::string& name);

    std::map<const Component*, Vec2> places;   // of all graphics, at the last look
    std::set<std::string> known;               // names of labels, and their faults
};
