#pragma once

#include "engine/Component.h"

#include <string>

class Flowchart;

// Starts a block of a flowchart: "Greeting on message Start". The words behind "on" are its class and fields,
// as with commands; "Trigger" at the end of the name can be left out.
class FlowTrigger : public Referable {
public:
    virtual void OnStart() {}      // the first frame of the flowchart
    virtual void OnActivate() {}   // each time its object becomes active, in the frame after
    virtual void OnMessage(const std::string& /*message*/) {}

protected:
    void Run();
    RoutineHandle StartRoutine(Routine routine);

    Flowchart* chart = nullptr;
    std::string block;

private:
    friend class FlowReader;
};
