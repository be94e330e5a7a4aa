#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/SkillChipInfo.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/runtime/DataFile.h"

#include <benchmark/benchmark.h>

// Budget: 50 ms for all tables and texts of the game.
static void AllTables(benchmark::State& state) {
    std::string folder = AssetFolder();
    for (auto _ : state) {
        // Tables are kept for as long as the folder has the same name.
        SetAssetFolder(AssetFolder() == "assets" ? "./assets" : "assets");
        GameConfig::NumericalConfigDic();
        GameConfig::SkillChipInfoDic();
        GameConfig::SwordBuffDataDict();
        GameConfig::BossInfoDic();
        GameConfig::FansSelfDescriptionDict();
        GameConfig::HitConfigList();
        GameConfig::BossLevelDataDic();
        GameConfig::BattleInfoDataDic();
        for (const std::string& name : Files::List("assets/ConfigFiles")) {
            if (name.ends_with(".csv")) CsvStreamReader::FromFile("assets/ConfigFiles/" + name);
        }
        SceneObject::New("Texts")->Add<L10NManager>()->object->Destroy();
    }
    SetAssetFolder(folder);
}
BENCHMARK(AllTables)->Unit(benchmark::kMillisecond);
