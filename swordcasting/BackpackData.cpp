/*
 * Keeps the player's items, money and marks for new items in memory, and tells listeners about
 * changes. Money goes through setters that also write to the current save, if there is one; items
 * go through Add and Remove, which look entries up by id in one unsorted list. Bulk callers switch
 * the item event off and raise it once at the end. Parts that are tried on lie in a separate list,
 * so ownership checks do not see them.
 */
#include "swordcasting/BackpackData.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/util/CappedSum.h"
#include "engine/Log.h"
#include "engine/services/Analytics.h"
#include "engine/services/Service.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/SkinPart.h"

#include <algorithm>
#include <iterator>

static GameSaveData* CurrentSave() { return GameSaveDataManager::Instance().currentGameSaveData.Get(); }

// --- Money

void BackpackData::SetGold(int value) {
    // An unchanged value raises no event; ForceRefresh is there for listeners that need one
    // anyway.
    if (value == gold) return;
    gold = value;
    if (GameSaveData* save = CurrentSave()) save->GameStatData.SetGoldCount(value);
    OnGoldChanged(value);
}

void BackpackData::AddGold(int amount) { SetGold(CappedSum(gold, amount)); }

void BackpackData::SetVoucher(int value) {
    if (value == voucher) return;
    constexpr int MostReports = 100;   // of one change: no player wins more at once
    // Sends one report for each voucher: going from 3 to 5 sends "GetVoucher" twice. It needs the
    // old count, so it runs before the assignment.
    for (int i = 0; i < std::min(std::abs(value - voucher), MostReports); ++i) {
        Service<Analytics>().Send(value > voucher ? "GetVoucher" : "UseVoucher");
    }
    voucher = value;
    if (GameSaveData* save = CurrentSave()) save->GameStatData.SetVoucherCount(value);
    OnVoucherChanged(value);
}

void BackpackData::AddVoucher(int amount) { SetVoucher(CappedSum(voucher, amount)); }

void BackpackData::ForceRefresh() {
    OnItemInfosChanged(itemInfos);
    OnGoldChanged(gold);
    OnVoucherChanged(voucher);
}

// --- Items

static BackpackItemInfo* FindEntry(std::vector<BackpackItemInfo>& entries, int id) {
    auto found = std::ranges::find(entries, id, &BackpackItemInfo::itemId);
    return found == entries.end() ? nullptr : &*found;
}

BackpackItemInfo* BackpackData::Find(int id) { return FindEntry(itemInfos, id); }
const BackpackItemInfo* BackpackData::Find(int id) const { return const_cast<BackpackData*>(this)->Find(id); }

bool BackpackData::HasInAnyColor(int id) const {
    if (!Skin::IsPartID(id)) return HasItem(id);
    // For 40111 this looks for 40111, 40121, 40131, 40141 and 40151.
    return std::ranges::any_of(AllSkinColors,
                               [&](SkinColor color) { return HasItem(Skin::InColor(id, color)); });
}

int BackpackData::GetItemCount(int id) const {
    const BackpackItemInfo* entry = Find(id);
    return entry ? entry->count : 0;
}

std::vector<BackpackItemInfo> BackpackData::GetUsingSkinItemList() const {
    std::vector<BackpackItemInfo> worn;
    // These are copies, so changing them does not alter the backpack.
    std::ranges::copy_if(itemInfos, std::back_inserter(worn), [](const BackpackItemInfo& item) {
        return item.Type() == ItemType::SkinPart && item.itemInfo.isUsing;
    });
    return worn;
}

std::vector<int> BackpackData::GetBossSwordParts(int bossIndex) const {
    std::vector<int> owned;
    for (SwordPartType type : SwordPartTypes) {
        if (int id = SwordPartId(DefaultSwordId + bossIndex, type); HasItem(id)) owned.push_back(id);
    }
    return owned;
}

int BackpackData::GetBossSwordPartCount(int bossIndex) const {
    return static_cast<int>(GetBossSwordParts(bossIndex).size());
}

int BackpackData::Add(BackpackItemInfo info, int count, bool callEvent, bool addToNewItemDic) {
    int id = info.itemId;
    bool isFirst = !HasItem(id);
    if (isFirst) {
        // The amount comes from `count` alone. The rest of `info`, such as isUsing and level,
        // matters only for a first entry; an item already owned keeps its own.
        info.count = 0;
        itemInfos.push_back(info);
        if (addToNewItemDic) SetNewItemDicValue(id, true);
    }
    // Looked up after the push, which may move the whole list in memory.
    BackpackItemInfo& entry = *Find(id);
    int before = entry.count;
    // With a stack limit of 99, adding 10 to 95 gives 99 and returns 4. A negative count takes
    // away: 3 with -5 gives 0 and returns 3.
    entry.count =
        count > 0 ? std::min(before + count, entry.GetMaxStackCount()) : std::max(before + count, 0);
    // An entry that already exceeds its limit is cut down to it, which must not count as a
    // negative addition.
    int applied = count > 0 ? std::max(entry.count - before, 0) : before - entry.count;

    if (info.Type() == ItemType::SkinPart && CurrentSave())
        GameSaveDataManager::Instance().UnlockSkinColor(id);
    if (callEvent) OnItemInfosChanged(itemInfos);
    // Raised even when `callEvent` is false, which silences only the item list.
    if (id == ATTACK_5_BUFF || id == CRIT_2_BUFF) OnBuffItemAdded(id);
    return applied;
}

int BackpackData::Add(int id, int count, bool callEvent, bool isNew) {
    return ItemRepertory::GetEntityById(id) ? Add(BackpackItemInfo{id}, count, callEvent, isNew) : 0;
}

void BackpackData::Remove(const BackpackItemInfo& info, int count, bool callEvent) {
    BackpackItemInfo* entry = Find(info.itemId);
    if (!entry) return;
    entry->count -= count;
    // The index comes from the pointer's distance to the start of the list. After the erase
    // `entry` must not be used.
    if (entry->count <= 0) itemInfos.erase(itemInfos.begin() + (entry - itemInfos.data()));
    if (callEvent) OnItemInfosChanged(itemInfos);
}

void BackpackData::Remove(int id, int count, bool callEvent) {
    Remove(BackpackItemInfo{id}, count, callEvent);
}

void BackpackData::Sort() {
    // Entries with equal ids keep their order, so Find still meets the same one first.
    std::ranges::stable_sort(itemInfos, {}, &BackpackItemInfo::itemId);
    OnItemInfosChanged(itemInfos);
}

// --- Marks

void BackpackData::SetNewItemDicValue(int id, bool value) {
    m_NewItemDic[id] = value;
    OnNewItemDicChanged();
}

bool BackpackData::TryGetNewItemDicValue(int id) const {
    const bool* mark = m_NewItemDic.Find(id);
    // A missing mark and one set to false mean the same.
    return mark && *mark;
}

bool BackpackData::CheckParticularCatagoryNewItem(ItemType itemType) const {
    // Goes through the items rather than the marks, because Remove leaves an item's mark behind.
    return std::ranges::any_of(itemInfos, [&](const BackpackItemInfo& item) {
        return item.Type() == itemType && TryGetNewItemDicValue(item.itemId);
    });
}

// --- Tried on

void BackpackData::AddTemp(BackpackItemInfo info) {
    info.count = 1;
    // One entry for each id; a second try of the same part keeps the first.
    if (!FindItemInfoWithActualIdInTempList(info.itemId)) m_TempItemInfoList.push_back(info);
}

BackpackItemInfo* BackpackData::FindItemInfoWithActualIdInTempList(int id) {
    return FindEntry(m_TempItemInfoList, id);
}

BackpackItemInfo* BackpackData::FindItemInfoWithActualIdInBackpackAndTempList(int id) {
    // The owned entry wins over the temporary one. The pointer holds only until the list it points
    // into changes.
    BackpackItemInfo* owned = Find(id);
    return owned ? owned : FindItemInfoWithActualIdInTempList(id);
}

// --- Filling it

void BackpackData::GenerateSwordTestData() {
    for (int id : ItemRepertory::GetItemIds(ItemType::SwordBlock)) {
        // Silent additions, and only of what is lacking; ForceRefresh tells the listeners once
        // after both loops.
        if (!HasItem(id)) Add(id, 1, false);
    }
    for (int id : ItemRepertory::GetItemIds(ItemType::SwordPart)) {
        bool isDefault = SwordOfPart(id) == DefaultSwordId;
        if (!HasItem(id)) Add({id, 0, {.isUsing = isDefault, .level = isDefault ? 0 : 1}}, 1, false);
    }
    ForceRefresh();
}

void BackpackData::GenerateSkinTestData() {
    for (int id : ItemRepertory::GetItemIds(ItemType::SkinPart)) {
        if (!HasItem(id) && SkinPart::Find(id)->configInfo.GetSkin()->isOriginalColor) Add(id, 1, false);
    }
    ForceRefresh();
}

void BackpackData::CreateNew() {
    version = currentVersion;
    // Set directly, since the setters would raise events before the items are there.
    gold = 2000;
    voucher = 0;
    m_NewItemDic.Clear();
    AddFirstItems();
    Log::Info("BackpackData->CreateNew");
    ForceRefresh();
}

void BackpackData::AddFirstItems() {
    struct Gift {
        int first, last;
        bool isUsing;
    };
    itemInfos.clear();
    // Blocks, and the parts of the sword and of the skins that the player wears.
    for (Gift gift :
         {Gift{1001, 1010, false}, {3010, 3017, true}, {40111, 40115, true}, {41110, 41110, true}}) {
        // Both ends are included: 40111 to 40115 gives head, body, back, arm and leg, and 41110
        // the drone's single part.
        for (int id = gift.first; id <= gift.last; ++id) {
            // The Add that takes an entry does not check for unknown ids, so the check is made
            // here. First items are not marked as new, and the caller raises the event.
            if (ItemRepertory::GetEntityById(id)) Add({id, 0, {.isUsing = gift.isUsing}}, 1, false, false);
        }
    }
}
