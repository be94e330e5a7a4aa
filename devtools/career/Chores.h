#pragma once

#include "engine/Routine.h"

#include <string>

// What the scripted player does between two battles. Each does nothing while the story has not opened it.
namespace Chores {

// Those below, and side stories, the check-in, seats for fans, chips and posts.
Routine DoAll();

// Takes the best parts that he has, and raises them to the level of the chapter's boss, or by so many above it.
Routine TendSword(int extraLevels);
Routine Shop();      // the cheapest first, for as long as the gold lasts
Routine DressUp();   // in the dearest suit that he has whole

Routine OpenApp(std::string tab);   // "Fans", "Weapon", "Skin", "Blog", "Data" or "System"

}   // namespace Chores
