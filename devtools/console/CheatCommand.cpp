#include "devtools/console/CheatCommand.h"

#include "devtools/console/DebugHelper.h"
#include "engine/data/Format.h"
#include "engine/data/Text.h"

CheatCommandName::CheatCommandName(const std::string& rawName) : groupHierarchies(Text::Split(rawName, '/')) {
    DebugHelper::Assert(!rawName.empty(), "a console command has no name");
    baseName = groupHierarchies.back();
    groupHierarchies.pop_back();
    if (groupHierarchies.empty()) groupHierarchies = {"Gernal"};
}

CheatCommand::CheatCommand(const std::string& rawName, std::string comment,
                           std::vector<ArgumentDescription> descriptions)
    : command(rawName), comment(std::move(comment)), argumentsTypes(std::move(descriptions)) {
    for (ArgumentDescription& argument : argumentsTypes) {
        auto looksAhead = [&](const auto& dependency) { return dependency.dependsIndex >= arguments.size(); };
        DebugHelper::Assert(std::erase_if(argument.depends, looksAhead) == 0, "Invalid Dependencies!");
        arguments.push_back(argument.defaultValue);
    }
}

std::string CheatCommand::Description() const {
    std::string text = command.baseName;
    for (const ArgumentDescription& argument : argumentsTypes) {
        text += Format(" <{0}{2}|{1}>", argument.name, argument.TypeName(),
                       argument.IsOptional() ? "(Optional)" : "");
    }
    return text;
}

std::string CheatCommand::CheckDependencies(const ArgumentDescription& argument,
                                            const std::vector<std::string>& given) const {
    for (const auto& [index, values] : argument.depends) {
        if (index >= given.size()) continue;
        const ArgumentDescription& earlier = argumentsTypes[index];
        const std::string value = earlier.GetValue(given[index]);
        for (const std::string& listed : values) {
            if (!Text::SameIgnoringCase(listed, value)) continue;
            return Format("you must provide parameter <{2}>, because <{0}>=\"{1}\"", earlier.name, value,
                          argument.name);
        }
    }
    return {};
}

std::string CheatCommand::CheckArguments(const std::vector<std::string>& given) const {
    for (size_t i = 0; i < argumentsTypes.size(); ++i) {
        const ArgumentDescription& argument = argumentsTypes[i];
        const std::string reason = CheckDependencies(argument, given);
        if (argument.IsOptional() && reason.empty()) continue;
        if (i >= given.size()) {
            if (argument.IsOptional()) return reason;
            return Format("Failed excecute command，missing parameter <{0}>, type:<{1}>", argument.name,
                          argument.TypeName());
        }
        std::string error;
        if (!argument.Convert(given[i], error).IsNone()) continue;
        const char* pattern =
            argument.IsOptional()
                ? "Failed excecute command, parameter [{2}]=\"{0}\" can't convert to {1}, Error Message:{3}"
                : "Failed excecute command，parameter [{2}]=\"{0}\" can not convert to {1}, Error "
                  "Message:{3}";
        return Format(pattern, given[i], argument.TypeName(), argument.name, error);
    }
    return {};
}

std::string CheatCommand::StartProcess(const std::vector<std::string>& given) const {
    std::string error = CheckArguments(given);
    if (!error.empty()) return error;
    Value::List values;
    for (size_t i = 0; i < argumentsTypes.size(); ++i) {
        values.push_back(i < given.size() ? argumentsTypes[i].Convert(given[i], error) : Value());
    }
    return execute(values);
}
