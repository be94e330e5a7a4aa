#pragma once

#include <string>

// What a sword, or a part of one, adds to the player.
struct SwordProperty {
    int attack = 0;
    int criticalChance = 0;   // whole percent
    int defence = 0;
    int hp = 0;

    bool operator==(const SwordProperty&) const = default;
    void Append(const SwordProperty& other);
    std::string GetDescription() const;   // one line, of those that are not 0
};
