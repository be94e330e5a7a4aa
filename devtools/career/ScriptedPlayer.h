#pragma once

#include "engine/Component.h"

#include <string>

class Fighter;

// Plays the game from the title on, by input alone: it runs a list of errands and then ends the program.
// README.md here says how errands are written.
class ScriptedPlayer : public Component {
public:
    static constexpr int MostTries = 15;   // at one battle

    static inline Ref<ScriptedPlayer> instance;

    // `errands` reads like "Enter Story=3 Quit".
    void Begin(const std::string& errands, Ref<SceneObject> ownFighter);
    bool IsDone() const { return isDone; }   // with all of them

    Ref<Fighter> CurrentFighter() const;
    // Lets a fighter of this template fight in place of his own; with no name his own does again.
    void StandIn(const std::string& fighter);

    void OnCreate() override { instance = this; }

private:
    Routine Run(std::string errands);

    Ref<SceneObject> own, standIn;
    bool isDone = false;
};
