// How the scripted player looks after his sword.
#include "core/config/GameConfig.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "devtools/career/Chores.h"
#include "devtools/career/Errand.h"
#include "devtools/career/Hands.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/ui/SwordItemViewer.h"
#include "swordcasting/ui/SwordPartTypeItem.h"
#include "swordcasting/ui/SwordUIItem.h"
#include "swordcasting/workshop/SwordCastingManager.h"

#include <algorithm>

namespace {

struct PlannedPart {
    int id = 0, level = -1;

    const EntityInfo& AsItIs() const { return BackpackData::Instance().Find(id)->itemInfo; }
    bool IsSo() const { return AsItIs().isUsing && AsItIs().level >= level; }
};

// Of each type the highest, and of those the latest boss's.
std::vector<PlannedPart> BestParts() {
    std::vector<PlannedPart> best(std::size(SwordPartTypes));
    for (const BackpackItemInfo& item : BackpackData::Instance().ItemInfos()) {
        if (item.Type() != ItemType::SwordPart) continue;
        PlannedPart& part = best[static_cast<size_t>(TypeOfPart(item.itemId))];
        if (std::pair(item.itemInfo.level, item.itemId) > std::pair(part.level, part.id))
            part = {item.itemId, item.itemInfo.level};
    }
    return best;
}

// The lowest first, as far as the gold goes.
void PlanUpgrades(std::vector<PlannedPart>& parts, int level) {
    for (int gold = BackpackData::Instance().Gold();;) {
        PlannedPart& lowest = *std::ranges::min_element(parts, {}, &PlannedPart::level);
        gold -= SwordItemViewer::UpgradePrice(lowest.level);
        if (lowest.level >= level || gold < 0) return;
        ++lowest.level;
    }
}

template <class Entry, class Key, class KeyOf>
Task<Ref<Entry>> EntryOfWorkshop(Key key, KeyOf keyOf) {
    Ref<Entry> found;
    co_await Hands::WaitFor("an entry of the workshop", [&] {
        for (const Ref<Entry>& entry : Scenes::FindAll<Entry>()) {
            if (std::invoke(keyOf, *entry) == key) found = entry;
        }
        return bool(found);
    });
    co_return found;
}

Routine FitPart(Ref<SwordCastingManager> workshop, PlannedPart part) {
    co_await Hands::Choose(
        co_await EntryOfWorkshop<SwordPartTypeItem>(TypeOfPart(part.id), &SwordPartTypeItem::PartType));
    co_await Hands::Choose(co_await EntryOfWorkshop<SwordUIItem>(part.id, &SwordUIItem::ItemId));
    for (int level = part.AsItIs().level; level < part.level; ++level)
        co_await Hands::Click(workshop->swordItemViewer->upgradeButton);
    co_await Hands::Click(workshop->confirmButton);
    if (!part.IsSo()) throw Stuck("the sword doesn't take part " + std::to_string(part.id));
}

}   // namespace

Routine Chores::TendSword(int extraLevels) {
    constexpr int FirstChapter = 2;
    if (Eyes::Chapter() < FirstChapter) co_return;
    const auto& boss = GameConfig::BattleInfoDataDic().Find(Eyes::Chapter());
    int level = static_cast<const BossFreeChallengeData&>(**boss).bossStatusLevel + extraLevels;
    std::vector<PlannedPart> parts = BestParts();
    PlanUpgrades(parts, std::min({level, Eyes::Chapter(), ItemRepertory::SWORD_PART_MAX_LEVEL}));
    std::erase_if(parts, [](const PlannedPart& part) { return part.IsSo(); });
    if (parts.empty()) co_return;

    int gold = BackpackData::Instance().Gold();
    co_await OpenApp("Weapon");
    Ref<SwordCastingManager> workshop = Scenes::Find<SwordCastingManager>();
    for (PlannedPart part : parts) co_await FitPart(workshop, part);
    co_await Hands::Click(workshop->m_CombineButton);
    co_await Hands::WaitFor("the sword to be together", [&] { return !workshop->StartCasting(); });
    co_await Hands::Settle();
    Log::Info("Chore: worked on the sword for ", gold - BackpackData::Instance().Gold(), " gold");
}
