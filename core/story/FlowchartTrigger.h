#pragma once

#include "engine/Component.h"

class Flowchart;

// A place that starts a flowchart when somebody enters it. What shows the place while scenes are written is
// hidden in the game.
class FlowchartTrigger : public Component {
public:
    Ref<Flowchart> targetFlowchart;
    std::string tagFilter = "Player";   // whose entry counts

    void OnCreate() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
};
