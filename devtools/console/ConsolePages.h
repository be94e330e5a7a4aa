#pragma once

#include "devtools/console/StateMachine.h"

#include <vector>

class CheatCommand;
class ConsoleViewMobile;
struct CheatCommandGroup;

// A page of the console.
class CommandDisplayBasicState : public IState {
public:
    ConsoleViewMobile* view = nullptr;

    virtual void OnGUI() = 0;
    virtual bool CanScroll() const { return true; }
};

// A group's groups and commands, as buttons. A command without arguments runs at once.
class CommandInGroupDisplayState : public CommandDisplayBasicState {
public:
    explicit CommandInGroupDisplayState(const CheatCommandGroup& group) : currentGroup(group) {}

    void OnGUI() override;

private:
    std::vector<CheatCommand*> ShownCommands() const;
    bool DrawCommand(CheatCommand& command);   // whether it has opened a page

    const CheatCommandGroup& currentGroup;
};

// The first page: the top-level groups.
class CommandGroupDisplayState : public CommandInGroupDisplayState {
public:
    CommandGroupDisplayState();
};

// A field for each argument of a command, and the button that runs it.
class CommandDisplayState : public CommandDisplayBasicState {
public:
    explicit CommandDisplayState(CheatCommand& command) : command(command) {}

    void OnStateEnter() override;
    void OnGUI() override;
    bool CanScroll() const override { return false; }

private:
    void DrawArgument(size_t index);

    CheatCommand& command;
};
