// The backpack's file, in all the layouts that it has had.
#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/data/Json.h"
#include "swordcasting/BackpackData.h"
#include "swordcasting/ItemRepertory.h"

REGISTER_RECORD(EntityInfo) {
    Field("isUsing", &EntityInfo::isUsing);
    Field("level", &EntityInfo::level);
}

REGISTER_RECORD(BackpackItemInfo) {
    Field("itemId", &BackpackItemInfo::itemId);
    Field("count", &BackpackItemInfo::count);
    Field("itemInfo", &BackpackItemInfo::itemInfo);
}

namespace {

struct StoredBackpack {
    std::string version;   // empty in the oldest layout, which is the bare list
    int gold = 0;
    std::vector<BackpackItemInfo> itemInfos;
    OrderedMap<int, bool> newItemDic;
};

std::string BackpackFileName() {
    return GameSaveDataManager::GetCurrentSaveRootPath() + BackpackData::FILE_NAME;
}

Value WriteEntry(const BackpackItemInfo& entry) {
    Value own = Value::Map{};
    bool isSwordPart = entry.Type() == ItemType::SwordPart;
    if (isSwordPart || entry.Type() == ItemType::SkinPart) own.Set("isUsing", entry.itemInfo.isUsing);
    if (isSwordPart) own.Set("level", entry.itemInfo.level);
    return Value::Map{{"itemId", entry.itemId}, {"count", entry.count}, {"itemInfo", own}};
}

// Leaves `stored` as it is when the document is no backpack.
SaveFile::State ReadBackpack(const Value& document, StoredBackpack& stored) {
    Reader reader{.source = BackpackFileName(), .stored = true};
    // No game has ever left a player without any item, so an empty list is not the oldest layout.
    if (!document.AsList().empty()) {
        Converter<std::vector<BackpackItemInfo>>::Read(document, stored.itemInfos, reader);
    } else if (document["version"].IsText() && document["itemInfos"].IsList()) {
        Converter<StoredBackpack>::Read(document, stored, reader);
    } else {
        Log::Error(reader.source, " holds no backpack");
        return SaveFile::State::Broken;
    }
    size_t unknown = std::erase_if(stored.itemInfos, [](const BackpackItemInfo& entry) {
        return !ItemRepertory::GetEntityById(entry.itemId);
    });
    return reader.mistakes == 0 && unknown == 0 ? SaveFile::State::Whole : SaveFile::State::Flawed;
}

// One step for each time that the file is loaded and saved.
void ConvertOneStep(StoredBackpack& stored) {
    if (stored.version.empty()) {
        stored.version = "1.0";
    } else if (stored.version == "1.0") {
        stored = {.version = "1.1", .gold = stored.gold, .itemInfos = {}, .newItemDic = {}};
    } else if (stored.version == "1.1") {
        for (SwordPartType type : SwordPartTypes) {
            stored.itemInfos.push_back({ItemRepertory::GetDefaultSwordPartID(type), 1, {.isUsing = true}});
        }
        stored.version = "1.2";
    } else if (stored.version == "1.2") {
        stored.version = "1.3";   // the skin parts that came with it have had other ids since
    }
}

void BringUpToDate(StoredBackpack& stored) {
    std::string current = BackpackData::currentVersion;
    if (stored.version < current) {
        Log::Info("背包数据版本", stored.version, "低于当前版本", current, "，开始转化");
        ConvertOneStep(stored);
    } else {
        Log::Info(stored.version == current ? "背包数据版本匹配，直接开始加载"
                                            : "背包数据版本高于当前版本，目前先不处理");
    }
}

}   // namespace

REGISTER_RECORD(StoredBackpack) {
    Field("version", &StoredBackpack::version);
    Field("gold", &StoredBackpack::gold);
    Field("itemInfos", &StoredBackpack::itemInfos);
    Field("newItemDic", &StoredBackpack::newItemDic);
}

void BackpackData::SaveData() {
    ForceRefresh();
    Value::List entries;
    for (const BackpackItemInfo& entry : itemInfos) entries.push_back(WriteEntry(entry));
    Value document = Value::Map{{"version", version},
                                {"gold", gold},
                                {"itemInfos", entries},
                                {"newItemDic", Json::ToValue(m_NewItemDic)}};
    SaveFile::Add(BackpackFileName(), Json::WriteValue(document, Json::Layout::Indented));
}

void BackpackData::LoadData() {
    // Vouchers stand in the save's document alone; so does the gold when the file has none.
    const GameStatisticsData& statistics = GameSaveDataManager::Instance().currentGameSaveData->GameStatData;
    voucher = statistics.VoucherCount();
    gold = statistics.GoldCount();

    StoredBackpack stored;
    stored.gold = gold;
    Value document;
    SaveFile::State state = SaveFile::Read(BackpackFileName(), document);
    if (state == SaveFile::State::Whole) state = ReadBackpack(document, stored);
    if (state == SaveFile::State::Flawed || state == SaveFile::State::Broken)
        SaveFile::KeepAside(BackpackFileName());

    if (state == SaveFile::State::Missing || state == SaveFile::State::Broken) {
        version = currentVersion;
        AddFirstItems();
    } else {
        BringUpToDate(stored);
        version = stored.version;
        itemInfos = std::move(stored.itemInfos);
    }
    m_NewItemDic = std::move(stored.newItemDic);
    SetGold(stored.gold);
    Sort();
    OnGoldChanged(gold);
    OnVoucherChanged(voucher);
}
