#include "devtools/console/GameFramework.h"

#include "core/config/GameConfig.h"
#include "devtools/console/CheatCommandRegister.h"
#include "devtools/console/ConsoleWindow.h"
#include "engine/input/Input.h"

REGISTER_COMPONENT(GameFramework) { Field("logToView", &GameFramework::logToView); }

void GameFramework::Init() {
    bSupportCheatConsole = GameConfig::GetDevelopConfigValue(CONFIG_KEY, isDeveloped);
    ConsoleWindow::Instance()->bEnableCheatConsole = bSupportCheatConsole;
    if (!bSupportCheatConsole) return;

    Input::SetFiveFingerKey(true);
    CheatCommandRegister::Register();
    subscription = Log::Subscribe([this](const Log::Line& line) { Application_logMessageReceived(line); });
}

void GameFramework::OnDestroy() {
    Log::Unsubscribe(subscription);
    MonoSingleton::OnDestroy();
}

void GameFramework::Application_logMessageReceived(const Log::Line& line) const {
    if (!logToView) return;
    struct Look {
        const char* color;
        const char* name;
    };
    auto lookOf = [](Log::Kind kind) -> Look {
        switch (kind) {
            case Log::Kind::Warning: return {"yellow", "Warning"};
            case Log::Kind::Log: return {"#39C5BB", "Log"};
            case Log::Kind::Assert: return {"red", "Assert"};
            case Log::Kind::Exception: return {"red", "Exception"};
            default: return {"red", "Error"};
        }
    };
    Look look = lookOf(line.kind);
    std::string kind = Log::Join("<color=", look.color, ">[", look.name, "]</color>");
    ConsoleWindow::Instance()->AddMessage(kind + line.message + "\n" + line.stack);
}
