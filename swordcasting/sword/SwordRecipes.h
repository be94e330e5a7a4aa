#pragma once

#include "swordcasting/sword/SwordData.h"

// Swords that are put together without the workshop.
namespace SwordRecipes {

SwordData Default();
SwordData DefaultFreestyle();
// A normal sword of these parts; of the default sword's where a type has none.
SwordData OfParts(const std::vector<int>& partIds);
SwordData OfPartsInUse();   // of those that the backpack has marked

// For trying a fight by itself: gives the current save the parts and levels that a player is likely to have
// when the story brings him to this boss, and the sword of them. To be called before the battle is loaded.
void GiveSwordOfStory(int bossIndex);

}   // namespace SwordRecipes
