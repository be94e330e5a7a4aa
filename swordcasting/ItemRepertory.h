#pragma once

#include "engine/Component.h"

#include <vector>

struct BackpackItemInfo;

// The catalogue of everything that a player can own: a template "Items/<id>" for each item.
namespace ItemRepertory {

Ref<SceneObject> GetItemPrefabById(int id);         // absent for an unknown item
BackpackItemInfo GetBackpackItemInfoById(int id);   // a new entry; with the id 0 for an unknown item
// The parts of the sword that a boss leaves, as far as there are any.
std::vector<BackpackItemInfo> GetSwordPartItemInfoByBossID(int bossIndex);

}   // namespace ItemRepertory
