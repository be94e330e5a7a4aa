#include "swordcasting/ItemRepertory.h"

#include "engine/Templates.h"

Ref<SceneObject> ItemRepertory::GetItemPrefabById(int id) {
    std::string name = "Items/" + std::to_string(id);
    return Templates::Has(name) ? Templates::Find(name) : nullptr;
}
