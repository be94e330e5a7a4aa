#pragma once

#include "core/util/Singletons.h"

#include <string>

// The on-screen console for developers.
class ConsoleWindow : public Common::MonoSingleton<ConsoleWindow> {
public:
    bool bShouldVisible = false;
    bool bEnableCheatConsole = false;   // off: it can't be opened

    // The console shows the latest one.
    void AddMessage(const std::string& text) { message = text; }
    const std::string& Message() const { return message; }

private:
    std::string message;
};
