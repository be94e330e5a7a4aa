/*
 * Builds the item catalogue piece by piece as ids are asked for, and keeps the results in a
 * service shared by these functions. GetEntityById looks among the known entities first, then for
 * a template, then makes a skin or sword part according to the kind of the id, and last fills in
 * the id, the type and missing text keys. Id lists, sword data and the two property tables are
 * also kept after first use. An id that leads to nothing is not remembered, so it is looked up
 * afresh next time.
 */
#include "swordcasting/ItemRepertory.h"

#include "core/config/GameConfig.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Text.h"
#include "engine/runtime/DataFile.h"
#include "engine/services/Service.h"
#include "social/skins/SkinConfig.h"
#include "swordcasting/entities/SkinPart.h"
#include "swordcasting/entities/SwordPart.h"
#include "swordcasting/sword/SwordPicture.h"

#include <algorithm>
#include <map>

namespace ItemRepertory {
namespace {

// Both tables are read on first use.
struct PartTables {
    std::map<int, SwordProperty> baseByLevel, extraById;
    std::map<int, std::string> nameById;

    PartTables() {
        CsvStreamReader base = CsvStreamReader::FromAsset(GameConfig::CFG_SWORD_PART_BASE_DATA);
        // Rows count from 1 and the first is passed over. The level is in column 1, its four
        // numbers in columns 2 to 5.
        for (int row = 2; row <= base.RowCount(); ++row) baseByLevel[base.Int(row, 1)] = Read(base, row, 2);
        CsvStreamReader extra = CsvStreamReader::FromAsset(GameConfig::CFG_SWORD_PART_EXTRA_DATA);
        // A name stands between the id and the numbers here, so the numbers take columns 3 to 6.
        for (int row = 2; row <= extra.RowCount(); ++row) {
            nameById[extra.Int(row, 1)] = extra.Cell(row, 2);
            extraById[extra.Int(row, 1)] = Read(extra, row, 3);
        }
    }
    static SwordProperty Read(const CsvStreamReader& table, int row, int column) {
        auto cell = [&](int offset) {
            return table.Int(row, column + offset, CsvStreamReader::Numbers::ZeroForEmpty);
        };
        // The order of the cells is attack, critical chance, defence, hp, and must match the
        // fields of SwordProperty.
        return {cell(0), cell(1), cell(2), cell(3)};
    }
};

struct Catalogue {
    std::map<int, Ref<EntityBase>> entities;
    std::map<ItemType, std::vector<int>> ids;
    std::map<int, SwordData> swords;
    Ref<SceneObject> holder;   // of the objects that are made here
};

// Gives a copy, or a default value for a missing key: an empty Ref, an empty string or a default
// SwordProperty. Unlike operator[], it adds nothing to the map.
template <class Value>
Value ValueOr(const std::map<int, Value>& map, int key) {
    auto found = map.find(key);
    return found == map.end() ? Value() : found->second;
}

// The number between `before` and `after` in a name; 0 for other names.
int NumberIn(std::string_view name, std::string_view before, std::string_view after = {}) {
    int number = 0;
    if (name.starts_with(before)) {
        // The end is cut off by length and not compared, so callers pass names known to end in
        // `after`. "swords/12.json" has 14 characters; less 7 and 5, that leaves the 2 of "12".
        Text::Read(name.substr(before.size(), name.size() - before.size() - after.size()), number);
    }
    return number;
}

std::string SwordFile(int swordId) { return "swords/" + std::to_string(swordId) + ".json"; }

template <class Entity>
Ref<Entity> NewEntity(int id) {
    // A reference, so that the holder made below stays in the catalogue for the next entity.
    Ref<SceneObject>& holder = Service<Catalogue>().holder;
    if (!holder) {
        holder = SceneObject::New("ItemRepertory");
        // The catalogue keeps its entities from scene to scene, so the parent of their objects has
        // to last as well.
        holder->SurviveSceneChange();
    }
    return SceneObject::New(std::to_string(id), holder)->Add<Entity>();
}

Ref<EntityBase> MakeSwordPart(int id) {
    // Hand has to stay the last real part type, since anything above it is refused. A part exists
    // if its sword has a picture file.
    if (TypeOfPart(id) > SwordPartType::Hand || !AssetExists(SwordFile(SwordOfPart(id)))) return nullptr;
    Ref<SwordPart> part = NewEntity<SwordPart>(id);
    part->configInfo.canSale = false;
    part->configInfo.description = "SwordPart.Desc";
    part->configInfo.swordPartType = TypeOfPart(id);
    part->configInfo.swordPartName = ValueOr(Service<PartTables>().nameById, id);
    return part;
}

Ref<EntityBase> MakeSkinPart(int id) {
    Ref<Skin> suit = SkinConfig::GetSkinOfPart(id);
    SkinPartType type = Skin::PartTypeOf(id);
    // A suit may lack some parts, so a valid suit and type are not enough.
    if (!suit || type > SkinPartType::Leg || !suit->skinPartCollection.HasPartOfType(type)) return nullptr;
    Ref<SkinPart> part = NewEntity<SkinPart>(id);
    part->configInfo.maxStack = 1;
    part->configInfo.canSale = suit->type != SkinType::Default;
    // Goes by the order of SkinType: where a new type is inserted decides whether its parts can
    // turn up at random.
    part->configInfo.isAvailableToGetFromRandomGeneration = suit->type < SkinType::RedRena;
    part->configInfo.skinColor = suit->color;
    part->configInfo.skinPartType = type;
    part->configInfo.quality = suit->quality;
    part->configInfo.basePrice = suit->price;
    return part;
}

Ref<EntityBase> FindOrMake(int id) {
    std::string name = "Items/" + std::to_string(id);
    // A template wins over a made part with the same id.
    if (Templates::Has(name)) return Templates::Find(name)->Get<EntityBase>();
    if (KindOfItem(id) == ItemType::SkinPart) return MakeSkinPart(id);
    return KindOfItem(id) == ItemType::SwordPart ? MakeSwordPart(id) : nullptr;
}

std::vector<int> ListIds(ItemType type) {
    std::vector<int> ids;
    if (type == ItemType::SwordPart) {
        // Lists the same picture files that MakeSwordPart checks for, with one id per part type of
        // each sword.
        for (const std::string& file : ListAssets("swords", ".json")) {
            int sword = NumberIn(file, "swords/", ".json");
            for (SwordPartType part : SwordPartTypes) ids.push_back(SwordPartId(sword, part));
        }
    } else if (type == ItemType::SkinPart) {
        for (Ref<Skin> suit : SkinConfig::Skins()) {
            for (SkinPartType part : AllSkinPartTypes) {
                if (suit->skinPartCollection.HasPartOfType(part))
                    ids.push_back(Skin::GetSkinID(suit->type, suit->color, part));
            }
        }
    } else {
        for (const std::string& name : Templates::Names()) {
            int id = NumberIn(name, "Items/");
            if (KindOfItem(id) == type) ids.push_back(id);
        }
    }
    // Files, suits and templates come in their own order; callers are promised ascending ids.
    std::ranges::sort(ids);
    return ids;
}

}   // namespace

Ref<EntityBase> GetEntityById(int id) {
    if (Ref<EntityBase> known = ValueOr(Service<Catalogue>().entities, id)) return known;
    Ref<EntityBase> entity = FindOrMake(id);
    // Leaves before anything is stored, so the map never holds an empty entity.
    if (!entity) return nullptr;
    ItemConfigInfoBase& config = entity->Config();
    config.id = id;
    config.type = KindOfItem(id);
    // Fills gaps and overwrites nothing. A sword part keeps its shared "SwordPart.Desc" but,
    // having no name yet, gets "Item.<id>.Name".
    if (config.name.empty()) config.name = "Item." + std::to_string(id) + ".Name";
    if (config.description.empty()) config.description = "Item." + std::to_string(id) + ".Desc";
    return Service<Catalogue>().entities[id] = entity;
}

Ref<SceneObject> GetItemPrefabById(int id) {
    Ref<EntityBase> entity = GetEntityById(id);
    return entity ? entity->object : nullptr;
}

BackpackItemInfo GetBackpackItemInfoById(int id) { return {GetEntityById(id) ? id : 0}; }

const std::vector<int>& GetItemIds(ItemType type) {
    // One lookup both finds the list and reserves its place; a new place is filled at once. The
    // reference handed out stays valid, because std::map does not move its entries.
    auto [entry, isNew] = Service<Catalogue>().ids.try_emplace(type);
    if (isNew) entry->second = ListIds(type);
    return entry->second;
}

const SwordData* GetSwordData(int swordId) {
    std::map<int, SwordData>& swords = Service<Catalogue>().swords;
    if (!swords.contains(swordId)) {
        std::string file = SwordFile(swordId);
        if (!AssetExists(file)) return nullptr;
        swords[swordId] = SwordPicture::Read(LoadData(file), swordId, file);
    }
    // Points into the map, so it stays good while further swords are loaded.
    return &swords[swordId];
}

std::vector<BackpackItemInfo> GetSwordPartItemInfoByBossID(int bossIndex) {
    std::vector<BackpackItemInfo> parts;
    for (SwordPartType type : SwordPartTypes) {
        // The boss index is an offset from the default sword: 0 means that sword itself, 2 the
        // second after it.
        int id = SwordPartId(DefaultSwordId + bossIndex, type);
        if (GetEntityById(id)) parts.push_back({id});
    }
    return parts;
}

std::vector<int> GetDefaultSwordPartIDList() {
    std::vector<int> ids;
    for (SwordPartType type : SwordPartTypes) ids.push_back(GetDefaultSwordPartID(type));
    return ids;
}

std::vector<int> GetTransparentSwordBlockID() {
    // A copy, since the filter below would otherwise strip the shared list.
    std::vector<int> ids = GetItemIds(ItemType::SwordBlock);
    std::erase_if(ids, [](int id) {
        return GetEntityById(id)->Config().currencyType != ItemConfigInfoBase::CurrencyType::Voucher;
    });
    return ids;
}

SwordProperty GetSwordPartBaseProperty(SwordPartType swordPartType, int level) {
    // Levels outside the table take its nearest end, so 14 reads the row of level 10.
    SwordProperty row =
        ValueOr(Service<PartTables>().baseByLevel, std::clamp(level, 0, SWORD_PART_MAX_LEVEL));
    // Two part types share each number, so a sword with one part of each type at the same level
    // gets each number of the row twice.
    switch (swordPartType) {
        case SwordPartType::Head:
        case SwordPartType::Body: return {.attack = row.attack};
        case SwordPartType::LeftBlade:
        case SwordPartType::RightBlade: return {.criticalChance = row.criticalChance};
        case SwordPartType::TopRidge:
        case SwordPartType::BottomRidge: return {.defence = row.defence};
        case SwordPartType::Grid:
        case SwordPartType::Hand: return {.hp = row.hp};
    }
    return {};
}

SwordProperty GetSwordPartExtraProperty(int id, int level) {
    constexpr float SWORD_PROPERTY_DIVIDE = 0.1f;
    auto share = [level](int whole) {
        // A whole of 24 at level 3 gives 24 * 0.1 * 3 = 7.2, so 7; at level 10 it is the full 24.
        // The level is not clamped here.
        return RoundHalfToEven(static_cast<float>(whole) * SWORD_PROPERTY_DIVIDE * static_cast<float>(level));
    };
    SwordProperty row = ValueOr(Service<PartTables>().extraById, id);
    return {share(row.attack), share(row.criticalChance), share(row.defence), share(row.hp)};
}

}   // namespace ItemRepertory
