/*
 * Turns the tables of the game into typed maps and lists and keeps them in one store. An accessor
 * takes its slot from All(), and the first call fills it from the file, through Read for the plain
 * tables; later calls return the same object by reference. Reading the battles looks up boss
 * levels, so the one table pulls in the other. The store is emptied when the asset folder has
 * changed, which ends the life of the tables handed out before, so references to them must not be
 * kept across such a change.
 */
#include "core/config/GameConfig.h"

#include "arena/audience/AudienceConfig.h"
#include "battle/BattleManager.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/config/records/BossLevelData.h"
#include "core/config/records/SkillChipInfo.h"
#include "core/config/records/SwordBuffConfigData.h"
#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Shared.h"
#include "engine/Templates.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/data/INIParser.h"
#include "engine/data/Preferences.h"
#include "engine/data/Text.h"
#include "engine/runtime/Guard.h"
#include "units/damage/HitConfigData.h"

#include <array>
#include <optional>
#include <stdexcept>

namespace GameConfig {
namespace {

using BattleData = BossChallengeDataBase;
constexpr CsvStreamReader::Numbers EmptyIsZero = CsvStreamReader::Numbers::ZeroForEmpty;

// An empty slot means that the table was not asked for yet. That differs from a table that was
// read and has no rows.
struct Kept {
    std::string assetFolder;
    std::optional<OrderedMap<std::string, float>> constants;
    std::optional<OrderedMap<SkillChipType, SkillChipInfo>> chips;
    std::optional<OrderedMap<int, SwordBuffConfigData>> swordBuffs;
    std::optional<OrderedMap<int, std::string>> bossNames, fanStatements;
    std::optional<std::vector<HitConfigData>> hits;
    std::optional<OrderedMap<int, BossLevelData>> bossLevels;
    std::optional<OrderedMap<int, std::shared_ptr<BattleData>>> battles;
    // The leading :: is needed because the function AudienceConfig of this namespace hides the
    // struct of the same name.
    Shared<::AudienceConfig> audience;
    std::shared_ptr<INIParser> develop;
};

// Tests run with assets of their own and get the tables that lie there.
Kept& All() {
    static Kept kept;
    if (kept.assetFolder != Files::AssetFolder()) {
        // Drops all slots at once, the develop file included, so that nothing from the old folder
        // mixes with the new one.
        kept = {};
        kept.assetFolder = Files::AssetFolder();
    }
    return kept;
}

// Reads a table on its first use only, also when a mistake breaks that off.
template <class T, class AddRow>
T& Read(std::optional<T>& kept, const char* path, AddRow addRow) {
    if (kept) return *kept;
    // The slot is filled before the file is opened. When a row throws, the rows before it stay,
    // and the next caller gets them without an error.
    kept.emplace();
    CsvStreamReader table = CsvStreamReader::FromAsset(path);
    // Rows count from 1, and row 1 is passed over as it holds no data. RowCount() is itself the
    // number of the last row.
    for (int row = 2; row <= table.RowCount(); ++row) addRow(table, row, *kept);
    return *kept;
}

// The name serves the message only, since a key may be an enum value that doesn't print as text.
template <class Key, class T>
const T& Find(const OrderedMap<Key, T>& map, const Key& key, const std::string& name, const char* table) {
    const T* found = map.Find(key);
    if (!found) throw std::out_of_range(std::string(table) + " has no row for " + name);
    return *found;
}

void AddTextKey(const CsvStreamReader& table, int row, OrderedMap<int, std::string>& keys) {
    keys[table.Int(row, 1, EmptyIsZero)] = table.Cell(row, 2);
}

std::shared_ptr<BattleData> ReadFreeChallenge(const CsvStreamReader& table, int row) {
    auto battle = std::make_shared<BossFreeChallengeData>();
    battle->bossIndex = table.Int(row, 5, EmptyIsZero);
    battle->battleSceneIndex = table.Int(row, 9);
    battle->bossStatusLevel = table.Int(row, 10);
    return battle;
}

// Column 5 holds the stages with their choices, as in "1/2-3".
std::shared_ptr<BattleData> ReadBossRush(const CsvStreamReader& table, int row) {
    // The example above gives two stages, {1, 2} and {3}: first the split at '-', then each part
    // at '/'.
    auto battle = std::make_shared<BossRushChallengeData>();
    for (const std::string& stage : Text::Split(table.Cell(row, 5), '-')) {
        std::vector<int>& choices = battle->bossIndexList.emplace_back();
        for (const std::string& choice : Text::Split(stage, '/')) {
            int number = 0;
            // An empty choice passes and counts as 0. Any other text that is no number is a
            // mistake in the table.
            if (!Text::Read(choice, number) && !choice.empty()) table.Fail(row, 5, "numbers as in 1/2-3");
            choices.push_back(number);
        }
    }
    battle->bossStatusLevelList = table.Ints(row, 10, '-', EmptyIsZero);
    return battle;
}

// What a battle can do without is told, and the other rows are read all the same.
void CheckWhatBattleNames(const CsvStreamReader& table, int row) {
    auto expect = [&](bool isThere, int column, const char* what) {
        // Fail throws, and the guard keeps that from reaching AddBattle, which would otherwise
        // lose this row and those after it.
        if (!isThere) Guard::Run("the table of battles", [&] { table.Fail(row, column, what); });
    };
    const std::string& picture = table.Cell(row, 8);
    expect(picture.empty() || Templates::Has(picture), 8,
           "a file below assets/templates, without its ending");
    // The single level of a free challenge reads as a list of one, so both kinds of battle go
    // through the same check.
    for (int level : table.Ints(row, 10, '-', EmptyIsZero))
        expect(BossLevelDataDic().Has(level), 10, "a level of cfg_BossLevelData");
}

void AddBattle(const CsvStreamReader& table, int row, OrderedMap<int, std::shared_ptr<BattleData>>& battles) {
    auto type = static_cast<BattleData::BattleType>(table.Int(row, 1));
    // Any type but BossRush is read as a free challenge.
    bool isRush = type == BattleData::BattleType::BossRush;
    std::shared_ptr<BattleData> battle = isRush ? ReadBossRush(table, row) : ReadFreeChallenge(table, row);
    battle->challengeBattleType = type;
    battle->challengeBattleIndex = table.Int(row, 2);
    battle->challengeId = table.Int(row, 3);
    battle->unLockPlot = table.Int(row, 4);
    battle->name = table.Cell(row, 6);
    battle->desc = table.Cell(row, 7);
    battle->picturePath = table.Cell(row, 8);
    battle->audienceCount = table.Int(row, 11);
    battle->basicGoldCount = table.Int(row, 12);
    battle->specialMode = BattleData::GetSpecialMode(table.Cell(row, 13));
    battle->isDefaultSwordAndSkin = table.Cell(row, 14) == "1";
    battle->fixedFans = table.Ints(row, 15, '-', EmptyIsZero);
    // This comes before the row is stored. The first battle with the number therefore stays, and
    // the mistake ends the reading of the table.
    if (battles.Has(battle->challengeId)) table.Fail(row, 3, "a number that no other battle has");
    CheckWhatBattleNames(table, row);
    // std::move is only a cast here. The pointer is emptied by the assignment, after the id has
    // been read through it for the key.
    battles[battle->challengeId] = std::move(battle);
}

const BossFreeChallengeData* FreeChallenge(int challengeID) {
    const auto& battle = Find(BattleInfoDataDic(), challengeID, std::to_string(challengeID), CFG_BATTLE_INFO);
    // The cast gives null for a boss rush, which the callers turn into their own fallback. An id
    // without a row has already thrown in Find.
    return dynamic_cast<const BossFreeChallengeData*>(battle.get());
}

}   // namespace

const OrderedMap<std::string, float>& NumericalConfigDic() {
    return Read(All().constants, CFG_CONST_FLOAT, [](const CsvStreamReader& table, int row, auto& constants) {
        const std::string& key = table.Cell(row, 2);
        // Rows without a key or without a value are passed over, so asking for such a key later
        // throws as for one that is not there.
        if (key.empty() || table.Cell(row, 3).empty()) return;
        // A second row with the same key is refused instead of replacing the first, which keeps
        // its value.
        if (constants.Has(key)) table.Fail(row, 2, "a key that no other row has");
        constants[key] = table.Float(row, 3);
    });
}

float GetNumericalConfigValue(const std::string& key) {
    // The trimmed key is used for the search, the key as given for the message.
    return Find(NumericalConfigDic(), std::string(Text::Trim(key)), key, CFG_CONST_FLOAT);
}

// Works in two steps: the rows go into a map of their own first, then one entry for each chip of
// the enum is copied into the kept map. Rows with numbers that the enum lacks drop out that way.
const OrderedMap<SkillChipType, SkillChipInfo>& SkillChipInfoDic() {
    std::optional<OrderedMap<SkillChipType, SkillChipInfo>>& kept = All().chips;
    if (kept) return *kept;
    // As in Read, the slot counts as filled from here on. If a chip turns out to have no row,
    // later calls get the chips before it.
    kept.emplace();
    std::optional<OrderedMap<SkillChipType, SkillChipInfo>> rows;
    Read(rows, CFG_SKILL_CHIP, [](const CsvStreamReader& table, int row, auto& chips) {
        auto type = static_cast<SkillChipType>(table.Int(row, 1, EmptyIsZero));
        // The number decides the kind: 100 is still active, 101 is passive. skillChipTypeDic draws
        // the same line, so the two must change together.
        SkillType skillType = static_cast<int>(type) > 100 ? SkillType::Passive : SkillType::Active;
        chips[type] = {type, skillType, table.Cell(row, 2), table.Cell(row, 3)};
    });
    // Goes through the enum and not the table, so a chip that was added in code but has no row is
    // noticed at once by the throw in Find.
    for (auto& [name, number] : Type::Of<SkillChipType>().EnumMembers()) {
        auto type = static_cast<SkillChipType>(number);
        // There may be texts for "no chip", too.
        if (type == SkillChipType::None && !rows->Has(type)) continue;
        (*kept)[type] = Find(*rows, type, name, CFG_SKILL_CHIP);
    }
    return *kept;
}

// The array has the active chips at 0 and the passive ones at 1, and a comparison serves as the
// index both when filling and when asking.
const std::vector<SkillChipType>& skillChipTypeDic(SkillType type) {
    // Built once from the enum alone. It needs no slot in the store, as other assets would not
    // change it.
    static const std::array<std::vector<SkillChipType>, 2> types = [] {
        std::array<std::vector<SkillChipType>, 2> found;
        for (auto& [name, number] : Type::Of<SkillChipType>().EnumMembers()) {
            // Number 0 is no chip and belongs to neither list.
            if (number != 0) found[number > 100].push_back(static_cast<SkillChipType>(number));
        }
        return found;
    }();
    return types[type == SkillType::Passive];
}

// When two rows have the same id, the later one replaces the earlier.
const OrderedMap<int, SwordBuffConfigData>& SwordBuffDataDict() {
    return Read(All().swordBuffs, CFG_SWORD_BUFF_Data,
                [](const CsvStreamReader& table, int row, auto& buffs) {
                    int id = table.Int(row, 1, EmptyIsZero);
                    buffs[id] = {id, table.Cell(row, 2), table.Cell(row, 3), table.Cell(row, 4)};
                });
}

// With a RowCount() of 10, rows 2 to 9 give names.
const OrderedMap<int, std::string>& BossInfoDic() {
    return Read(All().bossNames, CFG_BOSS_INFO, [](const CsvStreamReader& table, int row, auto& names) {
        // Of this table alone the last row is left out.
        if (row < table.RowCount()) AddTextKey(table, row, names);
    });
}

const OrderedMap<int, std::string>& FansSelfDescriptionDict() {
    return Read(All().fanStatements, CFG_FANS_SELF_STATEMENT, AddTextKey);
}

// A list and not a map, because FindHitBehaviour goes by the order of the rows when several fit
// the same pair.
const std::vector<HitConfigData>& HitConfigList() {
    return Read(All().hits, CFG_HIT_BEHAVIOUR, [](const CsvStreamReader& table, int row, auto& hits) {
        hits.push_back({table.Enum<AttackMaterial>(row, 1), table.Enum<UnitMaterial>(row, 2),
                        table.Cell(row, 3), table.Cell(row, 4), table.Cell(row, 5), table.Cell(row, 6)});
    });
}

const HitConfigData* FindHitBehaviour(AttackMaterial atkMaterial, UnitMaterial unitMaterial) {
    for (const HitConfigData& hit : HitConfigList()) {
        // The pointer leads into the kept list, so the caller doesn't own it.
        if (hit.AtkMaterial == atkMaterial && hit.UnitMaterial == unitMaterial) return &hit;
    }
    Log::Info(
        "没有找到对应的受击表现组 : ", Type::Of<AttackMaterial>().EnumName(static_cast<int>(atkMaterial)),
        "=>", Type::Of<UnitMaterial>().EnumName(static_cast<int>(unitMaterial)));
    // No match is an ordinary result here, unlike in Find, so callers must be ready for null.
    return nullptr;
}

const OrderedMap<int, BossLevelData>& BossLevelDataDic() {
    return Read(All().bossLevels, CFG_BOSS_LEVEL_DATA,
                [](const CsvStreamReader& table, int row, auto& levels) {
                    int level = table.Int(row, 1);
                    levels[level] = {level, table.Int(row, 2), table.Int(row, 3), table.Int(row, 4),
                                     table.Int(row, 5)};
                });
}

const BossLevelData& CurrentBossLevelData() {
    const BossLevelData* found = BossLevelDataDic().Find(BattleManager::nextBossLevel);
    // The fallback needs a row for level 1 and throws without one.
    return found ? *found : Find(BossLevelDataDic(), 1, "level 1", CFG_BOSS_LEVEL_DATA);
}

// Only the map and its pointers are const. The battles themselves can be changed through them, and
// such changes are lost when the store is emptied.
const OrderedMap<int, std::shared_ptr<BattleData>>& BattleInfoDataDic() {
    return Read(All().battles, CFG_BATTLE_INFO, AddBattle);
}

int GetBossIndexByChallengeID(int challengeID) {
    // Null stands for a boss rush, whose bosses are in a list of stages and not in one index.
    const BossFreeChallengeData* battle = FreeChallenge(challengeID);
    return battle ? battle->bossIndex : -1;
}

int GetChallengeBattleIndexByChallengeID(int challengeID) {
    const BossFreeChallengeData* battle = FreeChallenge(challengeID);
    return battle ? battle->challengeBattleIndex : 0;
}

const ::AudienceConfig* AudienceConfig() {
    Shared<::AudienceConfig>& audience = All().audience;
    // While the file is missing, each call looks for it again. Once loaded, it is kept and the
    // check is skipped.
    if (!audience && AssetExists("AudienceConfig.json")) {
        audience = Shared<::AudienceConfig>("AudienceConfig");
    }
    return audience ? &*audience : nullptr;
}

std::string PlayerUUid() { return Preferences::Text("uuid"); }
void SetPlayerUUid(const std::string& id) { Preferences::Set("uuid", id); }

INIParser* DevelopConfig() {
    std::string path = Files::ProgramFolder() + "/" + DEVELOP_CONFIG_FILE;
    // Looked up on every call, so removing the file takes effect at once, even after it was
    // opened.
    if (!Files::Exists(path)) return nullptr;
    std::shared_ptr<INIParser>& file = All().develop;
    // The parser is opened once and then shared by all callers. It belongs to the store, and they
    // get a plain pointer.
    if (!file) {
        file = std::make_shared<INIParser>();
        file->Open(path);
    }
    return file.get();
}

template <class T>
static T DevelopValue(const std::string& key, const T& fallback) {
    // The type of the fallback chooses what the entry is read as, which is why the callers below
    // pass a std::string or a bool.
    const INIParser* file = DevelopConfig();
    return file ? file->ReadValue(DEVELOP_CONFIG_SECTION, key, fallback) : fallback;
}

std::string GetDevelopConfigValue(const std::string& key, const std::string& fallback) {
    return DevelopValue(key, fallback);
}
// Needed for fallbacks given as literals: a pointer converts to bool more readily than to
// std::string, so without this overload they would end up in the one for switches.
std::string GetDevelopConfigValue(const std::string& key, const char* fallback) {
    return DevelopValue(key, std::string(fallback));
}
bool GetDevelopConfigValue(const std::string& key, bool fallback) { return DevelopValue(key, fallback); }

}   // namespace GameConfig
