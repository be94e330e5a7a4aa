#include "swordcasting/BackpackData.h"

#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/Type.h"
#include "engine/data/Json.h"

#include <algorithm>
#include <iterator>

REGISTER_RECORD(BackpackItemInfo) {
    Field("itemId", &BackpackItemInfo::itemId);
    Field("count", &BackpackItemInfo::count);
    Field("itemInfo", &BackpackItemInfo::itemInfo);
}

using BackpackContent = BackpackData::Content;
REGISTER_RECORD(BackpackContent) {
    Field("version", &BackpackContent::version);
    Field("gold", &BackpackContent::gold);
    Field("itemInfos", &BackpackContent::itemInfos);
    Field("newItemDic", &BackpackContent::newItemDic);
}

static std::string FileName() {
    return GameSaveDataManager::GetCurrentSaveRootPath() + BackpackData::FILE_NAME;
}

static GameStatisticsData* Statistics() {
    GameSaveData* save = GameSaveDataManager::Instance().currentGameSaveData.Get();
    return save ? &save->GameStatData : nullptr;
}

void BackpackData::SetGold(int value) {
    if (value == content.gold) return;
    content.gold = value;
    if (GameStatisticsData* statistics = Statistics()) statistics->SetGoldCount(value);
    OnGoldChanged(value);
}

void BackpackData::SetVoucher(int value) {
    if (value == voucher) return;
    voucher = value;
    if (GameStatisticsData* statistics = Statistics()) statistics->SetVoucherCount(value);
    OnVoucherChanged(value);
}

const BackpackItemInfo* BackpackData::Find(int id) const {
    auto found = std::find_if(content.itemInfos.begin(), content.itemInfos.end(),
                              [id](const BackpackItemInfo& item) { return item.itemId == id; });
    return found == content.itemInfos.end() ? nullptr : &*found;
}

static bool IsSkin(int itemId) { return itemId / 10000 == 4; }

std::vector<BackpackItemInfo> BackpackData::GetUsingSkinItemList() const {
    std::vector<BackpackItemInfo> worn;
    std::ranges::copy_if(content.itemInfos, std::back_inserter(worn), [](const BackpackItemInfo& item) {
        return IsSkin(item.itemId) && item.itemInfo["isUsing"].AsBool();
    });
    return worn;
}

int BackpackData::Add(const BackpackItemInfo& info, int count, bool callEvent, bool addToNewItemDic) {
    constexpr int most = 99;
    auto* item = const_cast<BackpackItemInfo*>(Find(info.itemId));
    if (!item) {
        item = &content.itemInfos.emplace_back(info);
        item->count = 0;
        if (addToNewItemDic) content.newItemDic[info.itemId] = true;
    }
    int added = std::clamp(count, 0, std::max(0, most - item->count));
    item->count += added;
    if (IsSkin(info.itemId)) GameSaveDataManager::Instance().UnlockSkinColor(info.itemId);
    if (callEvent) OnItemInfosChanged(content.itemInfos);
    if (info.itemId == AttackItem || info.itemId == CriticalItem) OnBuffItemAdded(info.itemId);
    return added;
}

void BackpackData::Remove(const BackpackItemInfo& info, int count, bool callEvent) {
    auto* item = const_cast<BackpackItemInfo*>(Find(info.itemId));
    if (!item) return;
    item->count -= count;
    std::erase_if(content.itemInfos, [](const BackpackItemInfo& held) { return held.count <= 0; });
    if (callEvent) OnItemInfosChanged(content.itemInfos);
}

void BackpackData::CreateNew() {
    content = {};
    content.gold = 2000;
    voucher = 0;
    struct Gift {
        int first, last;
        Value info;
    };
    // Blocks, and the parts of the sword and of the skins that the player wears.
    Value usedPart = Value::Map{{"isUsing", true}, {"level", 0}}, usedSkin = Value::Map{{"isUsing", true}};
    for (const Gift& gift : {Gift{1001, 1010, Value::Map{}}, Gift{3010, 3017, usedPart},
                             Gift{40111, 40115, usedSkin}, Gift{41110, 41110, usedSkin}}) {
        for (int id = gift.first; id <= gift.last; ++id) Add({id, 0, gift.info}, 1, false, false);
    }
    Log::Info("BackpackData->CreateNew");
    ForceRefresh();
}

void BackpackData::ForceRefresh() {
    OnItemInfosChanged(content.itemInfos);
    OnGoldChanged(content.gold);
    OnVoucherChanged(voucher);
}

void BackpackData::SaveData() {
    ForceRefresh();
    SaveFile::Write(FileName(), Json::Write(content, Json::Layout::Indented));
}

void BackpackData::LoadData() {
    content = {};
    // Vouchers stand in the save's document alone; so does the gold when there is no file.
    if (GameStatisticsData* statistics = Statistics()) {
        content.gold = statistics->GoldCount();
        voucher = statistics->VoucherCount();
    }
    Value read;
    SaveFile::Read(FileName(), read);
    if (read.IsMap()) Json::FromValue(read, content, FileName());
    ForceRefresh();
}
