#pragma once

#include "core/util/Singletons.h"
#include "engine/Log.h"

// Switches the developer console on where the game is developed or the develop file asks for it, and then shows the
// log there.
class GameFramework : public Common::MonoSingleton<GameFramework> {
public:
    static constexpr const char* CONFIG_KEY = "EnableConsole";

    static inline bool isDeveloped = false;   // ./play has started it from its sources, in a window

    bool bSupportCheatConsole = true;
    bool logToView = false;

    void Init() override;
    void OnDestroy() override;

private:
    void Application_logMessageReceived(const Log::Line& line) const;

    int subscription = 0;
};
