#pragma once

#include "engine/Component.h"

class InFront;

// Beside the flowchart that tells where the cube boss's gate leads. The screen is dark by then, so for as long as it
// is on, the dialogue lies in front of the dark.
class Battle10EndingPlotController : public Component {
public:
    void EndMatch();         // lost, without the usual fading out
    bool KnowsGoo() const;   // the story has told who lives there

    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<InFront> dialogueInFront;
};
