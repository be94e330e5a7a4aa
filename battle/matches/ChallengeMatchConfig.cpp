#include "battle/matches/ChallengeMatchConfig.h"

#include "battle/matches/ChallengeMatchManager.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/startup/SceneSwitchManager.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Json.h"
#include "frontend/battles/BattleLaunch.h"
#include "swordcasting/ItemRepertory.h"
#include "swordcasting/entities/EntityBase.h"

#include <algorithm>

static constexpr const char* SubMatchTable = "ConfigFiles/cfg_ChallengeSubMatchConfigInfo";
static constexpr auto EmptyCellIsZero = CsvStreamReader::Numbers::ZeroForEmpty;

static std::string TextOrKey(const std::string& key) {
    return L10NManager::GetCurrentL10NContentByKey(key, key);
}

std::string ChallengeSubMatchConfigInfo::GetName() const { return TextOrKey(name); }
std::string ChallengeMatchConfigInfo::GetName() const { return TextOrKey(name); }
std::string ChallengeMatchConfigInfo::GetDescription() const { return TextOrKey(desc); }

void ChallengeSubMatchConfigInfo::Start() const {
    bool isShow = sceneType == SceneType::PerformanceMatch;
    if (!isShow && sceneType != SceneType::ChallengeMatch) return;
    ChallengeMatchManager::currentSubMatchIndex = {type, index};
    BattleLaunch::ChooseUnlisted(isShow, bossLevel, audienceCount);
    std::string scene = "ChallengeMatch_" + sceneIndex;
    isShow ? BattleLaunch::LoadShow(scene) : SceneSwitchManager::LoadScene(scene);
}

Ref<EntityBase> ChallengeMatchConfigInfo::rewardItemReference() const {
    return ItemRepertory::GetEntityById(rewardItemID);
}

BackpackItemInfo ChallengeMatchConfigInfo::RewardItemInfo() const {
    Ref<EntityBase> entity = rewardItemReference();
    BackpackItemInfo item = entity ? entity->GetBackpackItemInfo() : BackpackItemInfo{};
    if (rewardItemEntityInfoJsonString.empty()) return item;
    Value own = Json::Parse(rewardItemEntityInfoJsonString, "the reward of " + name);
    item.itemInfo = {.isUsing = own["isUsing"].AsBool(), .level = static_cast<int>(own["level"].AsInt())};
    return item;
}

static std::vector<ChallengeSubMatchConfigInfo> ReadSubMatches() {
    CsvStreamReader table = CsvStreamReader::FromAsset(SubMatchTable);
    std::vector<ChallengeSubMatchConfigInfo> matches;
    for (int row = 2; row <= table.RowCount(); ++row) {
        std::vector<int> place = table.Ints(row, 1, '_', EmptyCellIsZero);
        if (place.size() != 2) table.Fail(row, 1, "a type and an index such as 2_3");
        matches.push_back({place[0], place[1], table.Cell(row, 2), table.Enum<SceneType>(row, 3),
                           table.Cell(row, 4), table.Int(row, 5, EmptyCellIsZero),
                           table.Int(row, 6, EmptyCellIsZero)});
    }
    std::ranges::stable_sort(matches, {}, &ChallengeSubMatchConfigInfo::index);
    return matches;
}

std::vector<ChallengeMatchConfigInfo> ChallengeMatchConfigInfo::ReadConfig() {
    const std::vector<ChallengeSubMatchConfigInfo> matches = ReadSubMatches();
    CsvStreamReader table = CsvStreamReader::FromAsset(GameConfig::CFG_CHALLENGE_MATCH_INFO);
    std::vector<ChallengeMatchConfigInfo> all;
    for (int row = 2; row <= table.RowCount(); ++row) {
        auto number = [&](int column) { return table.Int(row, column, EmptyCellIsZero); };
        ChallengeMatchConfigInfo series{number(1), table.Cell(row, 2), table.Cell(row, 3), number(4),
                                        number(5), number(6),          table.Cell(row, 7), {}};
        std::ranges::copy_if(matches, std::back_inserter(series.subMatches),
                             [&](const auto& match) { return match.type == series.type; });
        if (series.subMatches.empty()) table.Fail(row, 1, "a type that has matches");
        all.push_back(std::move(series));
    }
    std::ranges::sort(all, {}, &ChallengeMatchConfigInfo::type);
    return all;
}
