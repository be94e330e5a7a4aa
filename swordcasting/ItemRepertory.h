#pragma once

#include "engine/Component.h"
#include "swordcasting/items/BackpackItemInfo.h"
#include "swordcasting/items/SwordProperty.h"

#include <vector>

class EntityBase;
struct SwordData;

// The catalogue of everything that a player can own: one object with an entity for each item. Blocks and
// things with a function are templates "Items/<id>"; parts of swords and skins are made when they are first
// asked for. It is there in every scene, so that no save is ever read without it.
namespace ItemRepertory {

constexpr int SWORD_PART_MAX_LEVEL = 10;

Ref<SceneObject> GetItemPrefabById(int id);          // absent for an unknown item
Ref<EntityBase> GetEntityById(int id);               // on that object
BackpackItemInfo GetBackpackItemInfoById(int id);    // a new entry; with the id 0 for an unknown item
const std::vector<int>& GetItemIds(ItemType type);   // all of that kind, ascending

// --- Swords
const SwordData* GetSwordData(int swordId);   // as its picture shows it; none for an unknown sword
// The parts of the sword that a boss leaves, as far as there are any.
std::vector<BackpackItemInfo> GetSwordPartItemInfoByBossID(int bossIndex);
constexpr int GetDefaultSwordPartID(SwordPartType type) { return SwordPartId(DefaultSwordId, type); }
std::vector<int> GetDefaultSwordPartIDList();   // of the sword that everybody begins with
std::vector<int> GetTransparentSwordBlockID();

// What every part of a type adds at a level: one of the four numbers.
SwordProperty GetSwordPartBaseProperty(SwordPartType swordPartType, int level);
// What this very part adds to that: a tenth of its row for each level.
SwordProperty GetSwordPartExtraProperty(int id, int level);

}   // namespace ItemRepertory
