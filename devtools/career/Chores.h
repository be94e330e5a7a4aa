#pragma once

#include "engine/Routine.h"

#include <string>

// What the scripted player does between two battles.
namespace Chores {

Routine DoAll();                    // whatever is open and worth doing now
Routine OpenApp(std::string tab);   // "Fans", "Weapon", "Skin", "Blog", "Data" or "System"

}   // namespace Chores
