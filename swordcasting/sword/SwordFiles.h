#pragma once

#include "engine/data/OrderedMap.h"
#include "swordcasting/sword/SwordData.h"

// Swords on the disk, as plain JSON:
//
//     Data/Save<slot>/Sword/NormalSword.data
//     Data/Sword/<name>/<name>.data and <name>.png      a freestyle sword and its picture
//
// Each file is replaced in one step. Of one that can't be read in full a copy is kept and the player is told.
namespace SwordFiles {

struct Found {
    std::optional<SwordData> sword;   // none when the file is missing or no sword
    bool wasDamaged = false;
    bool isKeptAside = false;
};

Found ReadNormal();   // of the current slot

// --- Into the save that is being made
void AddNormal(const std::string& json);
void AddFreestyle(const SwordData& sword);

// --- Freestyle swords. A name that could not be that of one folder changes nothing anywhere.
std::string GetFreestyleSwordDataFullName(const std::string& name);
std::string GetFreestyleSwordIconFullName(const std::string& name);

// A name that none of the swords has stays; another one gets the next number: Blade, Blade-1, Blade-2.
std::string CheckSwordNameRedundency(const std::string& name,
                                     const OrderedMap<std::string, SwordData>& swords);
// By name. Never empty: where there is none, one is made.
OrderedMap<std::string, SwordData> ReadAllFreestyle();
bool WriteFreestyle(const SwordData& sword);   // at once
bool Rename(const std::string& oldName, const std::string& newName);
bool Delete(const std::string& name);

bool IsFreeName(const std::string& name);
std::string DefaultName(int number);             // in the player's language
std::string GetNewFreestyleSwordDefaultName();   // the first of those that is free

}   // namespace SwordFiles
