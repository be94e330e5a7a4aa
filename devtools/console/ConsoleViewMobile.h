#pragma once

#include "devtools/console/StateMachine.h"

class CommandDisplayBasicState;
class ConsoleWindow;

// What stands in the console's window: the latest messages, and below them a stack of pages.
class ConsoleViewMobile {
public:
    explicit ConsoleViewMobile(ConsoleWindow& window);

    ConsoleWindow& ParentWindow;
    int skipCount = 0;   // entries of a list that are scrolled away

    void Open(std::unique_ptr<CommandDisplayBasicState> page);
    void UpdateSkipCount(int entries);

    void OnConsole();
    void OnUpdate();   // a finger scrolls the list

private:
    CommandDisplayBasicState& Page() const;
    void DrawMessages(float scale) const;

    StateMachine States;
    int MaxSkipCount = 0;
    float ScrollValue = 0;   // entries, of the drag that goes on
};
