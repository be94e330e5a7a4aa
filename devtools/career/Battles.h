#pragma once

#include "engine/Component.h"

#include <functional>

class ChooseBattlePanel;

// The scripted player at the lift and in the arena. The fighting itself is left to his Fighter.
namespace Battles {

// In the lift's form: chooses the row of the battle table with this id, in whichever list it is.
Task<Ref<ChooseBattlePanel>> Choose(int challengeId);
// And starts it.
Routine Start(int challengeId);

// From the moment when a battle has been started in any way until he is free in the rest room again, or at the
// title after the ending. Writes a line into the log. True when it was won.
// `answer` is asked all along, for a mode with a form or a wish of its own, and says whether it has acted.
Task<bool> Fight(std::function<Task<bool>()> answer = {});

// From anywhere in the rest room, again and again until it is won.
Routine Win(int challengeId);

}   // namespace Battles
