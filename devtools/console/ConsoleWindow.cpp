#include "devtools/console/ConsoleWindow.h"

#include "core/config/AudioEventDefine.h"
#include "core/time/TimeManager.h"
#include "devtools/console/ConsoleViewMobile.h"
#include "devtools/console/SACommands.h"
#include "engine/devwindows/DevGui.h"
#include "engine/devwindows/DevWindows.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Pointers.h"

#include <algorithm>

REGISTER_COMPONENT(ConsoleWindow) {}

ConsoleWindow::ConsoleWindow() = default;
ConsoleWindow::~ConsoleWindow() = default;

void ConsoleWindow::Init() {
    Viewer = std::make_unique<ConsoleViewMobile>(*this);
    auto draw = [this] {
        DevGui::Window window("CheatConsole");
        Viewer->OnConsole();
    };
    devWindow = DevWindows::Add("CheatConsole", draw, this);
    DevWindows::SetHidden(devWindow, true);
    Scenes::Loaded.Add(this, [](const std::string&) { SACommands::ResetParams(); });
}

void ConsoleWindow::ClearLog() {
    messages.clear();
    if (externalLogger) externalLogger->Clear();
}

void ConsoleWindow::AddMessage(const std::string& text) {
    if (externalLogger) externalLogger->AddMessage(text);
    constexpr size_t Kept = 40;
    messages.push_back(text);
    if (messages.size() > Kept) messages.pop_front();
}

void ConsoleWindow::SetVisible(bool visible) {
    bShouldVisible = visible;
    DevWindows::SetHidden(devWindow, !visible);
    Pointers::SetTaken(visible);
    if (!needGamePause) return;
    Time::SetPaused(visible);
    if (!visible) Time::SetScale(1);
    if (Ref<TimeManager> times = TimeManager::instance) visible ? times->Pause() : times->Resume();
    Sound::Post(visible ? AudioEventDefine::PAUSE : AudioEventDefine::RESUME,
                AudioEventDefine::CommonObject());
}

bool ConsoleWindow::ToggleVisible() {
    SetVisible(bEnableCheatConsole && !bShouldVisible);
    return bShouldVisible;
}

void ConsoleWindow::OnUpdate() {
    if (!bEnableCheatConsole) return;
    auto isFifthFinger = [](const Input::Pointer& pointer) {
        return pointer.isTouch && pointer.id == 4 && pointer.phase == Input::Pointer::Phase::Began;
    };
    if (std::ranges::any_of(Input::Pointers(), isFifthFinger)) ToggleVisible();
    if (bShouldVisible) Viewer->OnUpdate();
}
