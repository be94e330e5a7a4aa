#pragma once

#include "engine/Event.h"

#include <string>

// The player's settings. A setter announces a change through PropertyChanged.
class Settings {
public:
    Event<Settings&, const std::string&> PropertyChanged;
};
