/*
 * Ties a command to its flowchart, through which it stops its block, starts routines and reaches
 * variables by their key.
 */
#include "engine/flowcharts/FlowCommand.h"

#include "engine/flowcharts/Flowchart.h"

REGISTER_RECORD(FlowCommand) {}

std::function<void()> FlowCommand::Continuation() {
    // The number of the run is copied now. If `run` has gone from 3 to 4 by the time of the call,
    // nothing happens.
    return [self = Ref<FlowCommand>(this), started = run] {
        if (self && self->run == started) self->Continue();
    };
}

void FlowCommand::StopBlock() { chart->Stop(block); }

RoutineHandle FlowCommand::StartRoutine(Routine routine) { return chart->StartRoutine(std::move(routine)); }

FlowVariable& FlowCommand::Variable(const FlowVariableName& variable) const {
    FlowVariable* found = chart->variables.Find(variable.key);
    if (!found) throw std::invalid_argument("no variable is set");
    return *found;
}

void FlowCommand::Set(const FlowVariableName& variable, const Value& value) {
    bool fits = Variable(variable).Set(value);
    if (!fits) throw std::invalid_argument(variable.key + " holds another kind of value");
}

Value FlowCommand::Read(const std::string& variable) const {
    // A missing variable gives a default Value here, whereas Variable throws.
    const FlowVariable* found = chart->variables.Find(variable);
    return found ? found->value : Value();
}
