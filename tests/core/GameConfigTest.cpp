#include "core/config/GameConfig.h"

#include "tests/support/EngineTest.h"

#include "arena/audience/AudienceConfig.h"
#include "battle/BattleManager.h"
#include "core/config/L10NManager.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/config/records/BossLevelData.h"
#include "core/config/records/SkillChipInfo.h"
#include "core/config/records/SwordBuffConfigData.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/data/Text.h"
#include "engine/input/InputConfig.h"
#include "engine/runtime/DataFile.h"
#include "units/damage/HitConfigData.h"

#include <regex>
#include <set>

namespace {

// The tables of tests/assets.
class GameConfigTest : public EngineTest {};

// Those that the game ships with.
class GameTablesTest : public EngineTest {
public:
    GameTablesTest() : EngineTest(GameSettings()) {}
};

}   // namespace

TEST_F(GameConfigTest, RowsWithoutKeyOrValueAreNoConstants) {
    EXPECT_EQ(GameConfig::NumericalConfigDic().Count(), 2);
    EXPECT_EQ(GameConfig::GetNumericalConfigValue(" SWORD\t"), 0.25f);
    EXPECT_THROW(GameConfig::GetNumericalConfigValue("NO_VALUE"), std::out_of_range);
}

TEST_F(GameConfigTest, TheLastRowOfTheBossNamesIsNeverRead) {
    EXPECT_EQ(GameConfig::BossInfoDic().Count(), 3);
    EXPECT_FALSE(GameConfig::BossInfoDic().Has(4));
}

TEST_F(GameConfigTest, BattlesAreOfTwoKinds) {
    using Battle = BossChallengeDataBase;
    auto* single = dynamic_cast<BossFreeChallengeData*>(GameConfig::BattleInfoDataDic().Find(7)->get());
    ASSERT_TRUE(single);
    EXPECT_EQ(single->bossIndex, 6);
    EXPECT_EQ(single->bossStatusLevel, 4);
    EXPECT_EQ(single->specialMode, Battle::SpecialMode::Normal) << "flags count in capitals only";
    EXPECT_FALSE(single->isDefaultSwordAndSkin) << "only 1 is yes";
    EXPECT_TRUE(single->fixedFans.empty());

    auto* rush = dynamic_cast<BossRushChallengeData*>(GameConfig::BattleInfoDataDic().Find(40)->get());
    ASSERT_TRUE(rush);
    EXPECT_EQ(rush->bossIndexList, (std::vector<std::vector<int>>{{1, 2}, {3}}));
    EXPECT_EQ(rush->bossStatusLevelList, (std::vector<int>{4, 7}));
    EXPECT_EQ(rush->specialMode, Battle::SpecialMode::LiveHard);
    EXPECT_TRUE(rush->isDefaultSwordAndSkin);
    EXPECT_EQ(rush->fixedFans, (std::vector<int>{3, 7}));

    EXPECT_EQ(GameConfig::GetBossIndexByChallengeID(7), 6);
    EXPECT_EQ(GameConfig::GetChallengeBattleIndexByChallengeID(7), 2);
    EXPECT_EQ(GameConfig::GetBossIndexByChallengeID(40), -1);
    EXPECT_EQ(GameConfig::GetChallengeBattleIndexByChallengeID(40), 0);
    EXPECT_THROW(GameConfig::GetBossIndexByChallengeID(8), std::out_of_range);
}

TEST_F(GameConfigTest, AnUnknownBossLevelCountsAsTheFirst) {
    BattleManager::nextBossLevel = 3;
    EXPECT_EQ(GameConfig::CurrentBossLevelData().hp, 9000);
    BattleManager::nextBossLevel = 2;
    EXPECT_EQ(GameConfig::CurrentBossLevelData().hp, 5000);
    BattleManager::nextBossLevel = 1;
}

TEST_F(GameConfigTest, TheFirstFittingRowSaysHowAHitLooks) {
    const HitConfigData* hit = GameConfig::FindHitBehaviour(AttackMaterial::Metal, UnitMaterial::Meat);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->GetEffectName(true), "DeepCut");
    EXPECT_EQ(hit->GetAudioName(false), "Play_Cut");
    EXPECT_FALSE(GameConfig::FindHitBehaviour(AttackMaterial::Bullet, UnitMaterial::Meat));
}

TEST_F(GameConfigTest, AMissingTableIsToldOnceAndIsEmptyFromThenOn) {
    EXPECT_THROW(GameConfig::SwordBuffDataDict(), std::runtime_error);
    EXPECT_EQ(GameConfig::SwordBuffDataDict().Count(), 0);
}

TEST_F(GameConfigTest, TheKindsOfSpectatorsStandInAFileOfTheirOwn) {
    ASSERT_TRUE(GameConfig::AudienceConfig());
    EXPECT_EQ(GameConfig::AudienceConfig()->RandomConfigSetList.at(0).weight, 2);
}

TEST_F(GameConfigTest, DevelopersMaySwitchThingsOnInAFile) {
    std::string path = Files::ProgramFolder() + "/develop.ini";
    EXPECT_FALSE(GameConfig::GetDevelopConfigValue("EnableConsole", false));
    EXPECT_FALSE(Files::Exists(path)) << "looking makes no file";
    Files::Write(path, "[Develop]\nEnableConsole=1\n");
    EXPECT_TRUE(GameConfig::GetDevelopConfigValue("EnableConsole", false));
    EXPECT_EQ(GameConfig::GetDevelopConfigValue("Name", "nobody"), "nobody");
    Files::Delete(path);
}

// A key without a text would show itself to the player.
TEST_F(GameTablesTest, EveryKeyHasATextInEachLanguage) {
    Ref<L10NManager> texts = MakeObject<L10NManager>();
    EXPECT_EQ(texts->LanguageCodeList(), (std::vector<std::string>{"zh-CN", "en", "zh-TW"}));
    std::vector<std::string> keys;
    for (auto& [type, chip] : GameConfig::SkillChipInfoDic()) {
        keys.insert(keys.end(), {chip.skillName, chip.skillDesc});
    }
    for (auto& [id, buff] : GameConfig::SwordBuffDataDict()) {
        keys.insert(keys.end(), {buff.swordPartNameKey, buff.nameKey, buff.descKey});
    }
    for (auto& [boss, key] : GameConfig::BossInfoDic()) keys.push_back(key);
    for (auto& [fan, key] : GameConfig::FansSelfDescriptionDict()) keys.push_back(key);
    for (auto& [id, battle] : GameConfig::BattleInfoDataDic()) {
        keys.insert(keys.end(), {battle->name, battle->desc});
    }
    for (const Input::ActionCategory& category : Input::InputConfig::Current().categories) {
        for (const Input::ActionInfo& action : category.actions) {
            keys.push_back(action.label);
            if (action.axis) keys.insert(keys.end(), {action.positiveLabel, action.negativeLabel});
        }
    }
    // Who speaks in the story: a slip of the pen would speak without a face.
    const std::regex speech("(?:^|\\n) +([A-Z][A-Za-z]*): ");
    for (const std::string& file : ListAssets("flowcharts", ".chart")) {
        std::string chart;
        ASSERT_TRUE(Files::Read("assets/" + file, chart)) << file;
        for (std::sregex_iterator line(chart.begin(), chart.end(), speech), end; line != end; ++line)
            keys.push_back((*line)[1]);
    }
    for (const std::string& code : texts->LanguageCodeList()) {
        for (const std::string& key : keys) {
            EXPECT_NE(texts->GetL10NContentByKey(code, key, ""), "") << code << ": " << key;
        }
    }
}

TEST_F(GameTablesTest, TextsHaveNoStrayBackslashAndAllThreeLanguages) {
    for (const std::string& name : Files::List("assets/localisation")) {
        CsvStreamReader table = CsvStreamReader::FromFile("assets/localisation/" + name);
        EXPECT_EQ(table.ColCount(), 5) << name << " has a comma outside quotes";
        for (int row = 1; row <= table.RowCount(); ++row) {
            for (int column = 3; column <= 5; ++column) {
                const std::string& text = table.Cell(row, column);
                EXPECT_NE(text, "") << name << ", row " << row;
                EXPECT_NO_THROW(Text::Unescape(text)) << text;
            }
        }
    }
}

std::set<std::string> PlaceholdersIn(const std::string& text) {
    static const std::regex placeholder(R"(\{\d[^}]*\})");
    return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), {}};
}

// Of two rows with one key the later would hide the other.
TEST_F(GameTablesTest, AKeyHasOneRowAndTheSamePlaceholdersInAllLanguages) {
    std::set<std::string> keys;
    for (const std::string& name : Files::List("assets/localisation")) {
        CsvStreamReader table = CsvStreamReader::FromFile("assets/localisation/" + name);
        for (int row = 2; row <= table.RowCount(); ++row) {
            const std::string& key = table.Cell(row, 1);
            EXPECT_TRUE(keys.insert(key).second) << key << " comes again in " << name;
            const bool namesPart = PlaceholdersIn(table.Cell(row, 3)).contains("{0}");
            EXPECT_TRUE(namesPart || !key.starts_with("SwordPart.3")) << key << ": which part?";
            for (int column : {4, 5})
                EXPECT_EQ(PlaceholdersIn(table.Cell(row, column)), PlaceholdersIn(table.Cell(row, 3))) << key;
        }
    }
}

// Of two rows with one number the later would hide the other, and a stray comma would cut a text short.
TEST_F(GameTablesTest, ANumberHasOneRowAndARowNoStrayComma) {
    const std::set<std::string> numbers{"id", "part", "set", "fan", "boss", "level", "chip"};
    for (const std::string folder : {"ConfigFiles", "commentary"}) {
        for (const std::string& name : ListAssets(folder, ".csv")) {
            CsvStreamReader table = CsvStreamReader::FromFile("assets/" + name);
            std::set<std::string> seen;
            for (int row = 2; row <= table.RowCount(); ++row) {
                const std::string& number = table.Cell(row, 1);
                EXPECT_TRUE(!numbers.contains(table.Cell(1, 1)) || seen.insert(number).second)
                    << name << ", row " << row << ": " << number << " comes again";
                EXPECT_TRUE(table.Cell(1, table.ColCount()) != "" || table.Cell(row, table.ColCount()) == "")
                    << name << ", row " << row << " has a comma outside quotes";
            }
        }
    }
}

TEST_F(GameTablesTest, ABattleCanBeFoughtWithWhatTheTablesSay) {
    const auto& battles = GameConfig::BattleInfoDataDic();
    for (auto& [id, battle] : battles) {
        if (auto* single = dynamic_cast<BossFreeChallengeData*>(battle.get())) {
            EXPECT_TRUE(GameConfig::BossLevelDataDic().Has(single->bossStatusLevel)) << "battle " << id;
            // Menus load the battle's scene, boss rushes the one numbered after the boss.
            bool isPerformance = single->bossIndex == -1;
            EXPECT_TRUE(isPerformance || single->bossIndex == single->battleSceneIndex) << "battle " << id;
            continue;
        }
        auto& rush = dynamic_cast<BossRushChallengeData&>(*battle);
        EXPECT_EQ(rush.bossIndexList.size(), rush.bossStatusLevelList.size()) << "battle " << id;
        for (const std::vector<int>& stage : rush.bossIndexList) {
            for (int choice : stage) EXPECT_GT(GameConfig::GetBossIndexByChallengeID(choice), 0) << id;
        }
    }
    for (int attack = 0; attack < 3; ++attack) {
        for (int unit = 0; unit < 4; ++unit) {
            const HitConfigData* hit =
                GameConfig::FindHitBehaviour(AttackMaterial(attack), UnitMaterial(unit));
            ASSERT_TRUE(hit) << attack << " on " << unit;
            EXPECT_TRUE(Templates::Has(hit->NormHitEffName) && Templates::Has(hit->CriticalEffName));
        }
    }
}
