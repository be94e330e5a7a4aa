#pragma once

#include <string>
#include <vector>

class PlayerUnit;

// All that the player can be given, by the names of classes and templates. Whatever is added to the game
// appears here by itself.
namespace Arsenal {

enum class Shelf { Items, Chips, Skills, Buffs, Props };

std::vector<std::string> Names(Shelf shelf);   // in the order of the alphabet

// A skill without a button of its own comes onto the prop button, a prop falls at the player's feet. Taking a
// set's buff again makes it the full suit's. False when the name is on no shelf.
bool Give(PlayerUnit& player, const std::string& name);

}   // namespace Arsenal
