#pragma once

#include "core/util/Singletons.h"
#include "devtools/console/CheatCommand.h"
#include "engine/data/OrderedMap.h"

#include <list>
#include <memory>
#include <string>
#include <vector>

// Commands and further groups, each in the order of their registration.
struct CheatCommandGroup {
    std::string name;
    std::vector<CheatCommand*> Commands{};
    OrderedMap<std::string, std::shared_ptr<CheatCommandGroup>> ChildrenGroups{};   // by name
};

// All commands of the console: by name in any letter case, and in their groups.
class CheatCommandsRepository : public Common::Singleton<CheatCommandsRepository> {
public:
    // Of two with one name the later one is found by it.
    void RegisterCommand(CheatCommand command);

    CheatCommand* FindCommand(const std::string& name);   // none for an unknown one
    bool HasCommand(const std::string& name) { return FindCommand(name) != nullptr; }
    std::string ExecuteCommand(const std::string& name, const std::vector<std::string>& arguments = {});
    std::vector<CheatCommand*> FilterByString(const std::string& prefix);
    const CheatCommandGroup& Repositories() const { return root; }   // holds the top-level groups

private:
    std::list<CheatCommand> commands;
    CheatCommandGroup root;
};
