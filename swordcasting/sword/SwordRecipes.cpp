/*
 * Puts swords together from the drawn default sword, a list of part ids, or the parts in use in
 * the backpack. The recipes start from the default sword, so a type that gets no part of its own
 * keeps the default's. GiveSwordOfStory changes the backpack first and then stores the sword made
 * of the parts in use as JSON.
 */
#include "swordcasting/sword/SwordRecipes.h"

#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/Sword.h"
#include "swordcasting/entities/SwordPart.h"
#include "swordcasting/sword/SwordFiles.h"
#include "swordcasting/sword/SwordLayout.h"

#include <algorithm>

namespace SwordRecipes {

SwordData Default() {
    const SwordData* drawn = ItemRepertory::GetSwordData(DefaultSwordId);
    SwordData sword = drawn ? *drawn : SwordData();
    sword.swordName = Sword::NORMAL_SWORD_NAME;
    return sword;
}

SwordData DefaultFreestyle() {
    SwordData sword = Default();
    // As the editor does when it saves, or the parts would jump the first time.
    SwordLayout::Combine(sword, SwordCastingMode::SwordBlock);
    sword.swordName = SwordFiles::DefaultName(1);
    return sword;
}

SwordData OfParts(const std::vector<int>& partIds) {
    SwordData sword = Default();
    // An id that is not found changes nothing, and of two parts of one type the later counts.
    for (int id : partIds) {
        if (Ref<SwordPart> part = SwordPart::Find(id))
            sword[TypeOfPart(id)] = part->configInfo.SwordPartInfo();
    }
    SwordLayout::Combine(sword, SwordCastingMode::SwordPart);
    return sword;
}

SwordData OfPartsInUse() {
    std::vector<int> ids;
    for (const BackpackItemInfo& item : BackpackData::Instance().ItemInfos()) {
        if (item.Type() == ItemType::SwordPart && item.itemInfo.isUsing) ids.push_back(item.itemId);
    }
    return OfParts(ids);
}

void GiveSwordOfStory(int bossIndex) {
    constexpr int FirstWithWorkshop = 2;
    constexpr float LevelsPerBoss = 0.68f;   // what the gold of the battles pays for
    if (bossIndex < FirstWithWorkshop) return;
    // Boss 5 gives 3.4 and so level 3.
    int level = std::min(RoundHalfToEven(LevelsPerBoss * static_cast<float>(bossIndex)),
                         ItemRepertory::SWORD_PART_MAX_LEVEL);
    BackpackData& backpack = BackpackData::Instance();
    // Half of it is from the last boss, half from the one before.
    for (SwordPartType type : SwordPartTypes) {
        // The lowest index let through, 2, leads to the default sword and the one after it, so no
        // id falls below the default's.
        int sword = DefaultSwordId + bossIndex - (type <= SwordPartType::RightBlade ? 1 : 2);
        int id = SwordPartId(sword, type);
        if (!ItemRepertory::GetEntityById(id)) continue;
        for (const BackpackItemInfo& item : backpack.ItemInfos()) {
            bool isSameType = item.Type() == ItemType::SwordPart && TypeOfPart(item.itemId) == type;
            // The old part is put away first, or OfParts might take it instead of the new one.
            if (isSameType) backpack.Find(item.itemId)->itemInfo.isUsing = false;
        }
        if (!backpack.HasItem(id)) backpack.Add(id, 1, false, false);
        // Replaces the whole itemInfo, so a part owned already gets this level even if it had a
        // higher one.
        backpack.Find(id)->itemInfo = {.isUsing = true, .level = level};
    }
    Sword::tempSwordDataJson = OfPartsInUse().ToJson();
}

}   // namespace SwordRecipes
