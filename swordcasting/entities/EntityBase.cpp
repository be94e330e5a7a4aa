/*
 * Takes one piece of an item out of the backpack or puts it back, and instantiates the catalogue's
 * template as its model.
 */
#include "swordcasting/entities/EntityBase.h"

#include "engine/Templates.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"

Ref<SceneObject> EntityBase::GenerateModel() const {
    return Instantiate(ItemRepertory::GetItemPrefabById(Config().id));
}

void EntityBase::Spawn() { BackpackData::Instance().Remove(GetBackpackItemInfo(), 1); }
void EntityBase::PutBack() { BackpackData::Instance().Add(GetBackpackItemInfo(), 1); }
