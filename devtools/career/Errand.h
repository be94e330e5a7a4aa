#pragma once

#include "engine/Routine.h"

#include <stdexcept>
#include <string>

// Something that the scripted player can be sent to do, by the name that `--errands` knows it by:
//
//     static const Errand quit("Quit", [](int) { return Road::SaveAndQuit(); });
//
// The number is the one behind the name, as in "Battle=101", or 0.
class Errand {
public:
    using Work = Routine (*)(int number);

    Errand(const char* name, Work work);
    static Work Find(const std::string& name);   // none for an unknown name
};

// Thrown when an errand makes no headway. The run ends with its text and with where the player stands.
class Stuck : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
