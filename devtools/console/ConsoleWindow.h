#pragma once

#include "core/util/Singletons.h"
#include "engine/Event.h"

#include <deque>
#include <memory>
#include <string>

class ConsoleViewMobile;

// Whoever else wants what the console is told.
class IConsoleLogger {
public:
    Event<const std::string&> OnTextChanged;

    virtual ~IConsoleLogger() = default;
    virtual void AddMessage(const std::string& text) = 0;
    virtual void Clear() = 0;
};

// The on-screen console for developers. A touch with five fingers, or F1, shows and hides it; the game is paused
// meanwhile.
class ConsoleWindow : public Common::MonoSingleton<ConsoleWindow> {
public:
    bool bEnableCheatConsole = false;   // off: it can't be opened
    bool needGamePause = true;
    std::shared_ptr<IConsoleLogger> externalLogger;

    // It looks alike everywhere.
    void ChangeToPCView() {}
    void ChangeToMobileView() {}

    ConsoleWindow();
    ~ConsoleWindow() override;

    bool IsVisible() const { return bShouldVisible; }
    void SetVisible(bool visible);
    bool ToggleVisible();

    void AddMessage(const std::string& text);
    void ClearLog();
    std::string Message() const { return messages.empty() ? "" : messages.back(); }   // the latest
    const std::deque<std::string>& Messages() const { return messages; }              // the last few dozen

    void Init() override;
    void OnUpdate() override;

private:
    bool bShouldVisible = false;
    int devWindow = 0;
    std::deque<std::string> messages;
    std::unique_ptr<ConsoleViewMobile> Viewer;
};
