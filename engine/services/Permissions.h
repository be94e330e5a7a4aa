#pragma once

#include "engine/Routine.h"

#include <map>
#include <string>

enum class Permission { Denied = 0, Granted = 1, ShouldAsk = 2 };

// What the player allows the game on a telephone, by the system's names. The stand-in grants everything that
// is not among `states`; a request brings the state from `answers`.
class Permissions {
public:
    std::map<std::string, Permission> states;
    std::map<std::string, Permission> answers;
    int timesSettingsOpened = 0;

    virtual ~Permissions() = default;
    virtual Permission State(const std::string& name);
    virtual Task<Permission> Request(std::string name);
    virtual void OpenSettings() { ++timesSettingsOpened; }   // the system's page about the game
};
