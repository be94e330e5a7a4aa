#pragma once

#include "ui/hud/HudHintManager.h"

class Flowchart;

// Finds the lines that are due when the player talks to somebody. The markers say who has something to tell:
// at story index 21 it is block "Step21" of the child "Chapter2", and for side story 3 block "Side3" of the
// child "Sides".
class StoryTeller : public Component {
public:
    static inline Ref<StoryTeller> instance;

    Ref<SceneObject> afterEnd;   // who moves in once the story has been played through

    // Whether there was something at this marker's place. Its own flowchart hears "Told" afterwards.
    Task<bool> Tell(Ref<SceneObject> place);

    // --- For flowcharts
    bool IsCareer() const;   // not a room that was started by itself, to try something
    bool HasJustLost() const { return hasJustLost; }
    int Round() const;   // of the story, from 1 on

    void OnCreate() override;

private:
    const HudHintManager::HudHintInfo* CurrentStep() const;

    std::vector<HudHintManager::HudHintInfo> steps;   // as they were written, without side stories
    bool hasJustLost = false;
};
