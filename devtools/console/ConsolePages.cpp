#include "devtools/console/ConsolePages.h"

#include "devtools/console/CheatCommandsRepository.h"
#include "devtools/console/ConsoleViewMobile.h"
#include "devtools/console/ConsoleWindow.h"
#include "engine/data/Text.h"
#include "engine/devwindows/DevGui.h"

REGISTER_RECORD(CommandGroupDisplayState) { Note("CommandDisplay", true); }

static constexpr float SpaceHeight = 3;
static constexpr Color GroupColor{0, 1, 0, 1};

// --- Groups

CommandGroupDisplayState::CommandGroupDisplayState()
    : CommandInGroupDisplayState(CheatCommandsRepository::Instance().Repositories()) {}

std::vector<CheatCommand*> CommandInGroupDisplayState::ShownCommands() const {
    std::vector<CheatCommand*> commands = currentGroup.Commands;
    std::erase_if(commands, [](const CheatCommand* command) { return command->isHiddenInMobile; });
    return commands;
}

void CommandInGroupDisplayState::OnGUI() {
    const std::vector<CheatCommand*> commands = ShownCommands();
    view->UpdateSkipCount(static_cast<int>(currentGroup.ChildrenGroups.Count() + std::ssize(commands)));
    int index = 0;
    for (const auto& [name, group] : currentGroup.ChildrenGroups) {
        if (index++ < view->skipCount) continue;
        DevGui::TextColor color(GroupColor);
        if (DevGui::Button(name)) return view->Open(std::make_unique<CommandInGroupDisplayState>(*group));
        DevGui::Space(SpaceHeight);
    }
    for (CheatCommand* command : commands) {
        if (index++ < view->skipCount) continue;
        if (DrawCommand(*command)) return;
        DevGui::Space(SpaceHeight);
    }
}

bool CommandInGroupDisplayState::DrawCommand(CheatCommand& command) {
    DevGui::Row row;
    if (DevGui::Button(command.comment, command.FullyHelper())) {
        if (!command.arguments.empty()) {
            view->Open(std::make_unique<CommandDisplayState>(command));
            return true;
        }
        view->ParentWindow.AddMessage(command.StartProcess({}));
    }
    DevGui::Label(DevGui::TakeTooltip());
    return false;
}

// --- One command

void CommandDisplayState::OnStateEnter() { view->ParentWindow.ClearLog(); }

void CommandDisplayState::OnGUI() {
    {
        DevGui::TextColor color(GroupColor);
        DevGui::Label(command.FullyHelper());
    }
    for (size_t i = 0; i < command.arguments.size(); ++i) {
        const ArgumentDescription& argument = command.argumentsTypes[i];
        if (argument.IsOptional() && command.CheckDependencies(argument, command.arguments).empty()) break;
        DrawArgument(i);
    }
    if (DevGui::Button(command.comment))
        view->ParentWindow.AddMessage(command.StartProcess(command.arguments));
}

void CommandDisplayState::DrawArgument(size_t index) {
    const ArgumentDescription& argument = command.argumentsTypes[index];
    std::string& text = command.arguments[index];
    DevGui::Row row;
    DevGui::Label(argument.name);
    if (!DevGui::TextField("Argument_" + std::to_string(index), text)) return;
    DevGui::Column candidates;
    for (const std::string& candidate : argument.FilteredCandinates(text)) {
        if (Text::SameIgnoringCase(candidate, text) || !DevGui::Button(candidate)) continue;
        text = candidate;
        return;
    }
}
