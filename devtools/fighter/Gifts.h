#pragma once

#include "engine/Component.h"

#include <string>

// Hands the player the same thing again and again: an item, a chip, a skill, a buff or a prop by its name in the skill
// yard. `./play --battle 6 --fighter showman --gift JetBagSkill` shows what a boss makes of it.
class Gifts : public Component {
public:
    std::string thing;
    float every = 12;         // seconds
    bool isEndless = false;   // nobody dies, so that all that can happen does

    void OnUpdate() override;

private:
    static void KeepAlive();

    float untilNext = 0;
};
