/*
 * Starts a trigger's block and routines through its chart, which must be set first.
 */
#include "engine/flowcharts/FlowTrigger.h"

#include "engine/flowcharts/Flowchart.h"

REGISTER_RECORD(FlowTrigger) {}

void FlowTrigger::Run() { chart->Run(block); }

RoutineHandle FlowTrigger::StartRoutine(Routine routine) { return chart->StartRoutine(std::move(routine)); }
