#include "devtools/console/ConsoleViewMobile.h"

#include "devtools/console/ConsolePages.h"
#include "devtools/console/ConsoleWindow.h"
#include "engine/devwindows/DevGui.h"
#include "engine/input/Input.h"

#include <algorithm>

ConsoleViewMobile::ConsoleViewMobile(ConsoleWindow& window) : ParentWindow(window) {
    States.RegisterStateByAttributes(
        "CommandDisplay", [this](IState& page) { static_cast<CommandDisplayBasicState&>(page).view = this; });
    States.ChangeState("CommandGroupDisplayState");
}

CommandDisplayBasicState& ConsoleViewMobile::Page() const {
    return static_cast<CommandDisplayBasicState&>(*States.TopState());
}

void ConsoleViewMobile::Open(std::unique_ptr<CommandDisplayBasicState> page) {
    page->view = this;
    States.Push(std::move(page));
}

void ConsoleViewMobile::UpdateSkipCount(int entries) {
    MaxSkipCount = entries;
    skipCount = std::max(0, std::min(entries - 1, skipCount));
}

// The buttons keep their places however much is logged: the history stands below them.
void ConsoleViewMobile::DrawMessages(float scale) const {
    DevGui::FontSize small(Truncate(scale * 25 * 0.75f));
    const std::deque<std::string>& messages = ParentWindow.Messages();
    for (auto message = messages.rbegin(); message != messages.rend(); ++message) DevGui::Label(*message);
}

void ConsoleViewMobile::OnConsole() {
    const Vec2 screen = Input::ScreenSize();
    const float scale = std::min(screen.y / 800, screen.x / 1280);
    DevGui::ScrollView scrolled("page");
    try {
        {
            DevGui::FontSize small(Truncate(scale * 25 * 0.75f));
            const std::string latest = ParentWindow.Message();
            DevGui::Label(latest.substr(0, latest.find('\n')));
        }
        DevGui::FontSize large(Truncate(scale * 60 * 0.75f));
        if (States.Count() > 1) {
            DevGui::TextColor cyan({0, 1, 1, 1});
            if (DevGui::Button("Previous")) {
                skipCount = 0;
                States.PopState();
            }
        }
        Page().OnGUI();
    } catch (const std::exception& failure) {
        Log::Error("ConsoleViewMobile Exception: ", failure.what(), " , Stack: ", Page().Name());
    }
    DrawMessages(scale);
}

void ConsoleViewMobile::OnUpdate() {
    constexpr float EntriesAScreen = 10;
    std::vector<Input::Pointer> fingers = Input::Pointers();
    std::erase_if(fingers, [](const Input::Pointer& pointer) { return !pointer.isTouch; });
    const bool isDragging =
        fingers.size() == 1 && fingers[0].id == 0 && fingers[0].phase == Input::Pointer::Phase::Moved;
    if (!isDragging || !Page().CanScroll()) {
        ScrollValue = 0;
        return;
    }
    ScrollValue += fingers[0].movement.y / Input::ScreenSize().y * EntriesAScreen;
    const int entries = Truncate(ScrollValue);
    ScrollValue -= static_cast<float>(entries);
    skipCount = std::max(0, std::min(skipCount + entries, MaxSkipCount - 1));
}
