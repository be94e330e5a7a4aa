#include "devtools/console/CheatCommandsRepository.h"

#include "devtools/console/DebugHelper.h"
#include "engine/data/Text.h"

#include <algorithm>

void CheatCommandsRepository::RegisterCommand(CheatCommand command) {
    DebugHelper::Assert(!HasCommand(command.command.baseName),
                        "a second console command " + command.command.baseName);
    CheatCommand& kept = commands.emplace_back(std::move(command));
    CheatCommandGroup* group = &root;
    for (const std::string& name : kept.command.groupHierarchies) {
        std::shared_ptr<CheatCommandGroup>& child = group->ChildrenGroups[name];
        if (!child) child = std::make_shared<CheatCommandGroup>(CheatCommandGroup{name});
        group = child.get();
    }
    group->Commands.push_back(&kept);
}

CheatCommand* CheatCommandsRepository::FindCommand(const std::string& name) {
    for (auto command = commands.rbegin(); command != commands.rend(); ++command) {
        if (Text::SameIgnoringCase(command->command.baseName, name)) return &*command;
    }
    return nullptr;
}

std::string CheatCommandsRepository::ExecuteCommand(const std::string& name,
                                                    const std::vector<std::string>& arguments) {
    CheatCommand* command = FindCommand(name);
    return command ? command->StartProcess(arguments) : "Command not found";
}

std::vector<CheatCommand*> CheatCommandsRepository::FilterByString(const std::string& prefix) {
    std::vector<CheatCommand*> found;
    for (CheatCommand& command : commands) {
        if (StartsWithIgnoringCase(command.command.baseName, prefix)) found.push_back(&command);
    }
    return found;
}
