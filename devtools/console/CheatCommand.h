#pragma once

#include "devtools/console/ArgumentDescription.h"

#include <functional>
#include <utility>

// "A/B/C" is the command C in the group B, which lies in the group A.
struct CheatCommandName {
    explicit CheatCommandName(const std::string& rawName);

    std::string baseName;
    std::vector<std::string> groupHierarchies;   // never empty
};

// A command of the console: a function that answers with a text, and what the console has to know of its arguments.
//
//     CheatCommand("Tools/Greet", "Says hello", Greet, {{"name"}, {"times", "1"}})
class CheatCommand {
public:
    static constexpr const char* Done = "<color=blue>done</color>";

    CheatCommandName command;
    std::string comment;   // on its button
    std::vector<ArgumentDescription> argumentsTypes;
    std::vector<std::string> arguments;   // what stands in its fields; stays from one visit to the next
    bool isHiddenInMobile = false;

    // One description for each parameter of the function, which gives it its type.
    template <class... Parameters>
    CheatCommand(const std::string& rawName, std::string comment, std::string (*function)(Parameters...),
                 std::vector<ArgumentDescription> descriptions = {})
        : CheatCommand(rawName, std::move(comment), std::move(descriptions)) {
        Bind(function, std::index_sequence_for<Parameters...>());
    }

    std::string Description() const;   // "SA_AddItem <id|Int32> <count|Int32>"
    std::string FullyHelper() const { return Description() + " Desc: " + comment; }

    // Why the argument has to be given, with those before it as they are; empty when it needn't or always has to.
    std::string CheckDependencies(const ArgumentDescription& argument,
                                  const std::vector<std::string>& given) const;
    // What is wrong with them; empty when the command can run.
    std::string CheckArguments(const std::vector<std::string>& given) const;
    // Its reply, or what is wrong with the arguments.
    std::string StartProcess(const std::vector<std::string>& given) const;

private:
    CheatCommand(const std::string& rawName, std::string comment,
                 std::vector<ArgumentDescription> descriptions);

    template <class T>
    static T As(const Value& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            return value.AsText();
        } else {
            return static_cast<T>(value.IsBool() ? value.AsBool() : value.AsInt());
        }
    }
    template <class... Parameters, size_t... I>
    void Bind(std::string (*function)(Parameters...), std::index_sequence<I...>) {
        (argumentsTypes.at(I).template SetType<std::decay_t<Parameters>>(), ...);
        execute = [function]([[maybe_unused]] const Value::List& values) {
            return function(As<std::decay_t<Parameters>>(values[I])...);
        };
    }

    std::function<std::string(const Value::List&)> execute;
};
