#pragma once

#include <string>

class Sword;

// What the player does with whole freestyle swords. `sword` is the workshop's; the one in his hand follows it.
// Whatever is refused or fails is told to him.
namespace FreestyleSwords {

bool CheckNewSwordNameAvailability(const std::string& name);
// It becomes the current one, and begins empty or as a copy of that.
void CreateNewFreeStyleSword(Sword& sword, const std::string& name, bool isEmpty);
void Load(Sword& sword, const std::string& name);
void RenameFreeStyleSword(Sword& sword, const std::string& oldName, const std::string& newName);
void DeleteFreeStyleSword(Sword& sword, const std::string& name);   // never the current one

}   // namespace FreestyleSwords
