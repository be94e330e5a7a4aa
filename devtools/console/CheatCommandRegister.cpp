#include "devtools/console/CheatCommandRegister.h"

#include "devtools/console/CheatCommandsRepository.h"
#include "devtools/console/ConsoleWindow.h"
#include "devtools/console/SACommands.h"

enum class ListCommandTargetType { Group = 0, Command = 1 };
REGISTER_ENUM(ListCommandTargetType) {
    Member("Group", ListCommandTargetType::Group);
    Member("Command", ListCommandTargetType::Command);
}

enum class EConsoleView { PC = 0, Mobile = 1 };
REGISTER_ENUM(EConsoleView) {
    Member("PC", EConsoleView::PC);
    Member("Mobile", EConsoleView::Mobile);
}

// The console's own tools.
namespace CheatCommandCommonEntry {
namespace {

std::string ListCommand(ListCommandTargetType target) {
    if (!ConsoleWindow::HasInstance()) return "Without Console Window Instance.";
    CheatCommandsRepository& all = CheatCommandsRepository::Instance();
    if (target == ListCommandTargetType::Command) {
        for (CheatCommand* command : all.FilterByString(""))
            ConsoleWindow::Instance()->AddMessage(command->FullyHelper());
    } else {
        for (const auto& [name, group] : all.Repositories().ChildrenGroups)
            ConsoleWindow::Instance()->AddMessage(name);
    }
    return CheatCommand::Done;
}

std::string Exit() {
    if (ConsoleWindow::HasInstance()) ConsoleWindow::Instance()->SetVisible(false);
    return CheatCommand::Done;
}

std::string Clean() {
    if (ConsoleWindow::HasInstance()) ConsoleWindow::Instance()->ClearLog();
    return CheatCommand::Done;
}

std::string ToggleView(EConsoleView) { return CheatCommand::Done; }   // one view serves all devices

}   // namespace
}   // namespace CheatCommandCommonEntry

void CheatCommandRegister::Register() {
    using namespace CheatCommandCommonEntry;
    CheatCommandsRepository& all = CheatCommandsRepository::Instance();
    if (all.HasCommand("LS")) return;
    all.RegisterCommand({"Tools/LS", "Display Commands", ListCommand, {{"TargetType"}}});
    SACommands::RegisterIn(all);
    all.RegisterCommand({"Tools/Exit", "Exit", Exit});
    all.RegisterCommand({"Tools/Quit", "Quit", Exit});
    all.RegisterCommand({"Tools/Clean", "Clean Screen", Clean});
    all.RegisterCommand({"Tools/ToggleView", "Toggle Console View", ToggleView, {{"InView"}}});
}
