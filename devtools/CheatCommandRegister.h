#pragma once

#include "core/util/Singletons.h"

// Collects the commands of the developer console.
class CheatCommandRegister : public Common::Singleton<CheatCommandRegister> {
public:
    void RegisterCommonCommands() {}   // those that are classes
    void RegisterMethodCommands() {}   // those that are functions
};
