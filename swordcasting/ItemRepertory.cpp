#include "swordcasting/ItemRepertory.h"

#include "engine/Templates.h"
#include "swordcasting/entities/EntityBase.h"

Ref<SceneObject> ItemRepertory::GetItemPrefabById(int id) {
    std::string name = "Items/" + std::to_string(id);
    return Templates::Has(name) ? Templates::Find(name) : nullptr;
}

BackpackItemInfo ItemRepertory::GetBackpackItemInfoById(int id) {
    Ref<SceneObject> item = GetItemPrefabById(id);
    Ref<EntityBase> entity = item ? item->Get<EntityBase>() : nullptr;
    return entity ? entity->GetBackpackItemInfo() : BackpackItemInfo{};
}

std::vector<BackpackItemInfo> ItemRepertory::GetSwordPartItemInfoByBossID(int bossIndex) {
    constexpr int FirstPart = 3010, PartsOfASword = 8;
    std::vector<BackpackItemInfo> parts;
    for (int part = 0; part < PartsOfASword; ++part) {
        BackpackItemInfo info = GetBackpackItemInfoById(FirstPart + bossIndex * 10 + part);
        if (info.itemId != 0) parts.push_back(std::move(info));
    }
    return parts;
}
