#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "engine/flowcharts/FlowVariables.h"

#include <functional>
#include <string>

class Flowchart;

// One line of a flowchart that does something. The class is its own word in the file, and its fields follow
// in the order of their registration; fields may also be named, and a true or false one is set by its name
// alone:
//
//     class TurnTo : public FlowCommand {
//     public:
//         Ref<SceneObject> who, target;
//         FlowValue<float> duration = 1;
//         void OnEnter() override;
//     };
//     REGISTER_RECORD(TurnTo) { Field("who", &TurnTo::who); ... }
//
//     TurnTo Tavrek Player duration=0.5
//
// "Command" at the end of a class name can be left out in files, and letter case does not matter.
class FlowCommand : public Referable {
public:
    // Does its work and calls Continue, now or many frames later. The next line runs only then.
    virtual void OnEnter() = 0;
    // For developer tools: what the line does, and how it stands out.
    virtual std::string Summary() const { return {}; }
    virtual Color ButtonColor() const { return {1, 1, 1, 1}; }

protected:
    void Continue() { isDone = true; }
    // The same for callbacks that may come late or twice: it counts only for the present run of this line.
    std::function<void()> Continuation();
    // The lines after this one don't run.
    void StopBlock();

    template <class T>
    T Get(const FlowValue<T>& value) const {
        T read = value.constant;
        if (!value.variable.empty()) {
            Reader reader;
            reader.source = value.variable;
            Converter<T>::Read(Read(value.variable), read, reader);
        }
        return read;
    }
    Value Get(const FlowVariableName& variable) const { return Read(variable.key); }
    void Set(const FlowVariableName& variable, const Value& value);
    FlowVariable& Variable(const FlowVariableName& variable) const;

    RoutineHandle StartRoutine(Routine routine);   // ends with the flowchart's object

    Flowchart* chart = nullptr;

private:
    friend class Flowchart;
    friend class FlowReader;
    Value Read(const std::string& variable) const;

    std::string block;
    bool isDone = false;
    int run = 0;
};
